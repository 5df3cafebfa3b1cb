#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/popups/display/IPopupController.h"
#include "velmora/platform/popups/display/IPopupData.h"
#include "velmora/platform/popups/display/IWebViewController.h"

namespace velmora {
class IPlatformThreading;
}

namespace velmora::Popups {

// The base of all popup controllers: shows and hides the page, blocks closing for a minimum time, and handles the
// page's messages (links, closing, actions for the game). Derived classes implement loading.
class PageController : public Owned, public IPopupController {
public:
	std::shared_ptr<IPopupData> popupData() const override { return data.lock(); }
	bool isAlreadyInitialized() const override { return isAlreadyInitialized_; }
	bool wasShown() const override { return wasShown_; }
	bool isLoaded() const override { return isLoaded_; }
	void SetDelayToClose(std::int32_t milliseconds) override { delayToClose = milliseconds; }
	void SetDelayToCloseAfterCTA(std::int32_t milliseconds) override { delayToCloseAfterCTA = milliseconds; }

	IEventBinder<>& onShow() override { return shown; }
	IEventBinder<>& onHide() override { return hidden; }
	IEventBinder<>& onLoad() override { return loaded; }
	IEventBinder<std::string>& onError() override { return failed; }
	IEventBinder<>& onProcessHalted() override { return halted; }
	IEventBinder<>& onRequestedToBeProcessed() override { return requestedToBeProcessed; }
	IEventBinder<PopupAction>& onExecuteAction() override { return actionRequested; }

	void Show() override;
	void Hide(bool runCallback) override;
	void Dispose() override;

	bool IsPopupVisible() const { return webView && webView->IsVisible(); }
	bool CanClosePopup() const;

protected:
	// Differences in logging and analytics between the popup categories.
	struct Reporting {
		std::string name; // in log lines
		// Offers measure the impression when sending the event, and are never hidden inside the click handler.
		bool isOffer = false;
		bool logsEmptyMessage = false;
		bool logsIdOnShow = false;
		bool logsCloseMessage = false;
		bool namesPopupWhenNotVisible = false;
		bool namesPopupWhenInvalid = false;
	};

	PageController(const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context, Reporting reporting);

	virtual void OnPageLoaded() = 0;
	virtual void OnPageFailedToLoad(const std::string& error) = 0;
	virtual void ReportMissingResources() = 0;

	void SubscribeToView();
	bool isSubscribed() const { return subscriptions.size() > 0; }
	bool IsPageOnScreen() const { return IsPopupVisible() && (isLoaded_ || isLoading); }
	void LogAlreadyLoaded() const;
	// If the popup's resources are missing, logs and reports this, lets the popup fail, and returns false.
	bool RequireResources();
	void LoadPage();
	void Abort(const std::string& error);
	void SendEvent(const std::string& eventName, AnalyticsParameters parameters) const;
	// Keeps this controller alive until `step` has run, since the scheduler releases it as soon as the popup is hidden.
	void RunAfter(std::int32_t milliseconds, std::function<void()> step);

	const Reporting reporting;
	const std::string id;
	const std::shared_ptr<IWebViewController> webView;
	const std::weak_ptr<IResourcesManager> resourcesManager; // weak, to avoid a reference cycle
	const std::shared_ptr<IPlatformLogger> logger;
	BindableEvent<> loaded, halted, requestedToBeProcessed;
	BindableEvent<std::string> failed{true};
	bool isAlreadyInitialized_ = false;
	bool isLoaded_ = false;
	bool isLoading = false;

private:
	void OnMessageWasReceived(const std::optional<WebViewMessage>& message);
	void OnExternalCloseCalled();
	void RefuseMessage(const WebViewMessage& message, const char* reason, bool namesPopup) const;
	void CloseByButton(const std::string& duration);
	void HandOverAction(const WebViewMessage& message, const std::string& duration);
	void ExecuteAction(const WebViewMessage& message, const std::string& duration);
	void ReportDismissal(const char* reason, const std::string& duration) const;
	void LogBlockedClose(const char* operation) const;
	void DisposeWebview();
	std::string ImpressionDuration() const;

	const std::weak_ptr<IPopupData> data;
	std::shared_ptr<IPopupData> dataInUse; // kept while subscribed, even if a download replaces it
	const std::shared_ptr<IPlatformThreading> threading;
	const std::int32_t closeBlockTimeInSeconds;
	Disposables subscriptions;
	BindableEvent<> shown, hidden;
	BindableEvent<PopupAction> actionRequested{true};
	std::optional<Stopwatch> popupShownWatcher;
	std::int32_t delayToClose = 0;
	std::int32_t delayToCloseAfterCTA = 0;
	bool wasShown_ = false;
};

} // namespace velmora::Popups
