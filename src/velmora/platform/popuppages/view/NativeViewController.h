#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/popuppages/renderer/CustomRendererProvider.h"
#include "velmora/platform/popups/display/IWebViewController.h"

namespace velmora {
class IPlatformLogger;
}

namespace velmora::Popups {

class IPopupRenderer;
struct PopupConfig;

// Shows popup pages with the engine's own interface instead of a web view. Pages and images are parsed on a worker; the
// main thread then creates the objects, which stay hidden until Show. Clicks and the back button are reported as
// events. Main thread only.
class NativeViewController : public Owned, public IWebViewController {
public:
	struct Options {
		CaseInsensitiveMap<std::string> fonts = {}; // by CSS font family; "default" is used for all others
		CustomRendererProvider customRenderers = {};
		std::string resourceFolder = {}; // contains a folder for each popup; by default that of the popup tool
		std::int16_t sortingOrder = INT16_MAX;
		bool debugMode = false; // adds an ObjectConfigViewer to every object
		std::shared_ptr<IPopupRenderer> popupRenderer = {}; // by default a NativePopupRenderer
	};

	NativeViewController(std::shared_ptr<IPlatformLogger> logger, Options options);
	~NativeViewController() override;

	IEventBinder<std::optional<WebViewMessage>>& onMessageReceived() override { return messageReceived; }
	IEventBinder<>& onExternalCloseCalled() override { return externalCloseCalled; }
	IEventBinder<std::string>& onPageFailedToLoad() override { return pageFailedToLoad; }
	IEventBinder<>& onPageLoaded() override { return pageLoaded; }
	IEventBinder<>& onWebViewDisposed() override { return webViewDisposed; }
	// The value is the popup's id.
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
	// Throws, since native pages cannot be changed while they are shown.
	void EnableOffer(int offerIndex, int numberOffers) override;
	// Also cancels loading, without raising an event.
	void Dispose() override;

	Object* popupRoot() const;
	// The durations of the last load, on the worker and on the main thread.
	double backgroundSeconds() const { return backgroundSeconds_; }
	double mainThreadSeconds() const { return mainThreadSeconds_; }

private:
	// readHtml is called on a worker.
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

} // namespace velmora::Popups
