#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/popups/IPopupTool.h"
#include "velmora/platform/popups/IPopups.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

#include <deque>

namespace velmora::Popups {

struct PopupShowError {
	std::string popupId;
	std::string reason; // one of ShowPopupErrors
};

// Decides when to load and show requested popups. There is only one view, so popups are shown one after another.
// Requests that cannot be handled immediately wait in a queue, which is processed when a popup closes, a download
// completes or RetryPopups is called.
//
// Each request passes through ShowPopup twice: the first time the page is loaded, and after that it is shown.
class Scheduler : public Owned, public IDisposable {
public:
	static constexpr std::size_t MaxWaitingPopups = 100;

	// If offersManager is null, the supply of products is not checked.
	Scheduler(std::shared_ptr<const PTConfig> config, std::shared_ptr<IResourcesManager> resourcesManager,
		std::shared_ptr<IOffersManager> offersManager);

	BindableEvent<ShowSuccessArgs> onShowSuccess{true};
	// Also raised for popups that stay in the queue.
	BindableEvent<PopupShowError> onPopupShowError{true};
	BindableEvent<PopupEnd> onPopupEnded{true};
	// The value is the popup's id.
	BindableEvent<std::string> onPopupLoadStarted{true};
	BindableEvent<std::string> onPopupReadyToShow{true};
	BindableEvent<std::string> onPopupClicked{true};

	void ShowPopup(const std::string& popupId, const std::string& impression = {});
	// Puts the popup at the front of the queue and skips all checks.
	void ForceShowPopup(const std::string& popupId);
	void EnqueueRequestToShowPopup(const std::string& popupId, const std::string& impression = {});
	void RetryPopups();
	void TryHidePopup();
	void SetNetworkEnabled(bool isEnabled);
	bool hasPendingPopups() const { return !waiting.empty(); }
	void Dispose() override;

private:
	struct WaitingPopup {
		std::string id;
		double since; // game time in seconds
	};

	bool CheckRequirementsToShowPopup(const std::string& popupId, const std::string& impression);
	bool VerifyPermissionToShowPopups(const std::string& popupId);
	bool IsValidRequestToShowPopup(const std::string& popupId);
	bool CheckPopupDownload(const std::string& popupId);
	void WaitForDownload(const std::string& popupId);
	void TakeTurn(const std::string& popupId, const std::string& impression);

	void DequeueNextPopup(const std::string& lastPopupId = {});
	void DequeuePopupWithTag();
	void ScheduleRequestToShowPopup(const std::string& popupId);
	void LoadPopup(const std::string& popupId);
	void LoadPopupController(const std::string& popupId);
	void Subscribe(IPopupController& controller, const std::string& popupId);

	void OnPopupResourcesDownloaded(const OnResourceDownloadedEventArgs& report);
	void OnPopupLoaded(const std::string& popupId);
	void OnPopupWasShown(const std::string& popupId);
	void OnPopupWasClosed(const std::string& popupId);
	void OnPopupFailed(const std::string& popupId, const std::string& reason);
	void OnProcessHalted(const std::string& popupId);
	void OnRequestedAgain(const std::string& popupId);
	// Ends the turn of a popup that the player has not seen.
	void GiveUp(std::string popupId, const char* reason);
	// Ends the popup's turn and disposes its controller.
	void Release(std::string popupId);

	// Also true while there is a controller, since the view starts loading only shortly after the controller.
	bool isBusy() const;
	bool MayGameShowPopups() const;
	void After(std::int32_t milliseconds, std::function<void()> step);
	void Send(const char* eventName, AnalyticsParameters parameters) const;
	void SendShowFailed(const std::string& popupId, const std::string& reason, bool isQueued,
		const std::optional<std::string>& impression = {}) const;
	void SendLoadFailed(const std::string& popupId, const char* reason, bool isQueued) const;
	void Refuse(
		const std::string& popupId, const std::string& reason, const std::optional<std::string>& impression = {});
	void FailToLoad(const std::string& popupId, const char* reason);
	void ReportError(const std::string& popupId, const std::string& reason);
	void ReportDrop(const std::string& popupId, const std::string& reason);

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IWebViewController> webView;
	const std::shared_ptr<IPopupGameHandler> gameHandler;
	const std::shared_ptr<IResourcesManager> resourcesManager;
	const std::shared_ptr<IOffersManager> offersManager;
	CancellationSource cancellation;

	std::deque<WaitingPopup> waiting;
	std::deque<std::string> popupsWithTag;
	// Set from the start of loading until the popup is closed.
	std::shared_ptr<IPopupController> currentController;
	std::string currentPopupId;
	bool isNetworkEnabled = true;
};

} // namespace velmora::Popups
