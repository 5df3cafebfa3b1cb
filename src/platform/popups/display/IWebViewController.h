#pragma once

#include "base/events/BindableEvent.h"
#include "platform/popups/records/Popup.h"

namespace Velmora::Popups {

class IPopupData;

// A click on a page, taken apart like a URL. All is empty when the text was no absolute URL.
struct WebViewMessage {
	std::string rawMessage = {};
	std::string scheme = {};
	std::string path = {}; // host and path
	TextMap args = {};
};

// The one view in which popup pages are loaded and shown. Dispose destroys the page; the view can load the next.
class IWebViewController : public IDisposable {
public:
	virtual IEventBinder<std::optional<WebViewMessage>>& onMessageReceived() = 0;
	virtual IEventBinder<>& onExternalCloseCalled() = 0;
	// With the reason.
	virtual IEventBinder<std::string>& onPageFailedToLoad() = 0;
	virtual IEventBinder<>& onPageLoaded() = 0;
	virtual IEventBinder<>& onWebViewDisposed() = 0;

	// For monitoring events.
	virtual std::string rendererName() const = 0;
	virtual void SetupWebView() = 0;
	virtual void Load(const std::string& url, std::shared_ptr<IPopupData> popupData) = 0;
	// A page given as text. Its pictures are those of the popup that was loaded last.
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

} // namespace Velmora::Popups
