#pragma once

#include "base/Owned.h"
#include "engine/device/Device.h"
#include "engine/scene/Object.h"
#include "engine/tasks/Task.h"
#include "platform/popuppages/renderer/CustomRendererProvider.h"
#include "platform/popups/display/IWebViewController.h"

namespace Velmora {
class IPlatformLogger;
}

namespace Velmora::Popups {

class IPopupRenderer;
struct PopupConfig;

// Shows popup pages with the engine's own interface, without a web view. A worker reads and converts the page and
// decodes its pictures; the main thread then builds the objects, which stay hidden until Show. Clicks and the back key
// come back as events. All operations and events belong to the main thread.
class NativeViewController : public Owned, public IWebViewController {
public:
	struct Options {
		TextMap fonts = {}; // the engine's font for each family; "default" serves all others
		CustomRendererProvider customRenderers = {};
		std::string resourceFolder = {}; // holds one folder for each popup; empty: the popup tool's
		std::int16_t sortingOrder = INT16_MAX;
		bool debugMode = false; // every object gets an ObjectConfigViewer
		std::shared_ptr<IPopupRenderer> popupRenderer = {}; // null: a NativePopupRenderer
	};

	NativeViewController(std::shared_ptr<IPlatformLogger> logger, Options options);
	~NativeViewController() override;

	IEventBinder<std::optional<WebViewMessage>>& onMessageReceived() override { return messageReceived; }
	IEventBinder<>& onExternalCloseCalled() override { return externalCloseCalled; }
	IEventBinder<std::string>& onPageFailedToLoad() override { return pageFailedToLoad; }
	IEventBinder<>& onPageLoaded() override { return pageLoaded; }
	IEventBinder<>& onWebViewDisposed() override { return webViewDisposed; }
	// With the popup's id.
	IEventBinder<std::string>& onShow() { return shown; }
	IEventBinder<>& onHide() { return hidden; }

	void AddFont(const std::string& family, const std::string& font) { options.fonts.Set(family, font); }
	std::string rendererName() const override { return "NativeViewController"; }
	void SetupWebView() override;
	void Load(const std::string& url, std::shared_ptr<IPopupData> popupData) override;
	void LoadHTMLString(const std::string& htmlString) override;
	void Show() override;
	void Hide() override;
	void Stop() override;
	bool IsVisible() const override;
	bool IsInitialized() const override;
	bool IsLoading() const override { return isLoading; }
	bool InsertOfferAction(int) override { return true; }
	// Throws: native pages cannot change while they are shown.
	void EnableOffer(int offerIndex, int numberOffers) override;
	// Also ends a load that is under way, without an event.
	void Dispose() override;

	Object* popupRoot() const;
	// How long the last load took away from the main thread, and on it.
	double backgroundSeconds() const { return backgroundSeconds_; }
	double mainThreadSeconds() const { return mainThreadSeconds_; }

private:
	// The function gives the page's text, on a worker.
	Task<> LoadPage(std::function<std::string()> readHtml);
	std::optional<std::string> FindMissingFont(const PopupConfig& page) const;
	void Render(const PopupConfig& page);
	void Fail(const std::string& reason);
	void DestroyPage();
	void LockRotations();

	const std::shared_ptr<IPlatformLogger> logger;
	Options options;
	BindableEvent<std::optional<WebViewMessage>> messageReceived{true};
	BindableEvent<std::string> pageFailedToLoad{true}, shown{true};
	BindableEvent<> externalCloseCalled, pageLoaded, webViewDisposed, hidden;
	std::optional<CancellationSource> loading;
	std::optional<Device::Rotation> rotationBeforeLock;
	Ref<Object> root;
	std::string popupId;
	int closeBlockTimeInSeconds = 0;
	double backgroundSeconds_ = 0;
	double mainThreadSeconds_ = 0;
	bool isLoading = false;
};

} // namespace Velmora::Popups
