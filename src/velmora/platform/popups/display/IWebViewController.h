#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/popups/records/Popup.h"

namespace velmora::Popups {

class IPopupData;

// A click on a page, parsed like a URL. All fields are empty if the text is no absolute URL.
struct WebViewMessage {
	std::string rawMessage = {};
	std::string scheme = {};
	std::string path = {}; // host and path
	TextMap args = {};
};

// The view that loads and displays popup pages, one at a time. Dispose destroys the page; another can be loaded
// afterwards.
class IWebViewController : public IDisposable {
public:
	virtual IEventBinder<std::optional<WebViewMessage>>& onMessageReceived() = 0;
	virtual IEventBinder<>& onExternalCloseCalled() = 0;
	// The value is the reason.
	virtual IEventBinder<std::string>& onPageFailedToLoad() = 0;
	virtual IEventBinder<>& onPageLoaded() = 0;
	virtual IEventBinder<>& onWebViewDisposed() = 0;

	// The renderer's name in analytics events.
	virtual std::string rendererName() const = 0;
	virtual void SetupWebView() = 0;
	virtual void Load(const std::string& url, std::shared_ptr<IPopupData> popupData) = 0;
	// Loads a page from HTML text. Images are taken from the popup that was loaded last.
	virtual void LoadHTMLString(const std::string& htmlString) = 0;
	virtual void Show() = 0;
	virtual void Hide() = 0;
	virtual void Stop() = 0;
	virtual bool IsVisible() const = 0;
	virtual bool IsInitialized() const = 0;
	virtual bool IsLoading() const = 0;
	virtual bool InsertOfferAction(int offerIndex) = 0;
	virtual void EnableOffer(int offerIndex, int numberOffers) = 0;
};

} // namespace velmora::Popups
