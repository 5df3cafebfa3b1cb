#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/journeys/PlayerJourneyOptions.h"
#include "velmora/platform/journeys/actions/ExecutedActions.h"
#include "velmora/platform/journeys/actions/IActionExecutor.h"
#include "velmora/platform/journeys/actions/PopupConfirmQueue.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora::PlayerJourney {

// Shows an action's popup exactly once: passes it to the popup service, and when the player sees it, records the action
// as executed and confirms it to the server. Actions executed earlier are only confirmed again. If a popup cannot be
// shown, its action stays unconfirmed until the server sends it again, unless the popup is obsolete.
class PopupActionExecutor : public Owned, public IActionExecutor {
public:
	PopupActionExecutor(std::shared_ptr<IPopupsInternal> popups, IPlatformLogger& logger,
		const std::shared_ptr<IFileSystem>& fileSystem, std::shared_ptr<PlayerJourneyApi> api,
		std::shared_ptr<IAnalytics> analytics, const std::string& fileDirectory, const PlayerJourneyOptions& options);
	void Dispose() override;
	void Execute(const PlayerJourneyAction& action) override;

private:
	std::optional<PopupAction> Convert(const PlayerJourneyAction& action) const;
	std::nullopt_t Reject(const std::string& error, const std::string& logText = {}) const;
	void Execute(const PopupAction& action);

	void ShowNextPopup();
	void OnPopupDownloaded();
	Task<> ShowNextAfterDelay();
	void Show(const PopupAction& action, const Popups::Popup& popup);
	void OnCacheFailed(const PlatformError& error);
	void OnShowResult(const PopupAction& action, const std::optional<PlatformError>& error);
	void OnPopupDelivered(const std::string& popupId);
	void OnPopupDropped(const Popups::DroppedPopup& popup);
	void OnShown(const PopupAction& action);
	void OnShowError(const PopupAction& action, const std::string& reason) const;
	std::optional<PopupAction> TakeKnownAction(const std::string& popupId);

	const std::shared_ptr<IPopupsInternal> popups;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const double retryDelayInSeconds;
	const std::shared_ptr<PopupConfirmQueue> confirmQueue;
	ExecutedActions executedActions;
	std::deque<PopupAction> showQueue;
	std::vector<PopupAction> missingPopups; // not downloaded yet
	std::vector<PopupAction> knownActions; // passed to the popup service, not shown yet
	CancellationSource lifetime;
	Disposables disposables;
};

} // namespace velmora::PlayerJourney
