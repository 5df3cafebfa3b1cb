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
	void Load(const std::string& url, std::shared_ptr<IPopupData> popupData) override;
	void Show() override;
	void Hide() override;
	void Stop() override;
	bool IsVisible() const override;
	bool IsInitialized() const override;
	bool IsLoading() const override { return isLoading; }
	bool InsertOfferAction(int) override { return true; }
	// Also ends a load that is under way, without an event.
	void Dispose() override;

	Object* popupRoot() const;

private:
	Task<> LoadPage(std::string path, int closeBlockTime, CancellationToken token);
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
	bool isLoading = false;
};

} // namespace Velmora::Popups
