#pragma once

#include "velmora/platform/journeys/actions/ExecutedActions.h"
#include "velmora/platform/journeys/actions/IActionExecutor.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora::PlayerJourney {

// Shows an action's popup exactly once: passes it to the popup service, and when the player sees it, records the action
// as executed and confirms it to the server. Actions executed earlier are only confirmed again. If a popup cannot be
// shown, its action stays unconfirmed until the server sends it again, unless the popup is obsolete.
class PopupActionExecutor : public Owned, public IActionExecutor {
public:
	PopupActionExecutor(std::shared_ptr<IPopupsInternal> popups, IPlatformLogger& logger,
		std::shared_ptr<IAnalytics> analytics, std::shared_ptr<ExecutedActions> executedActions,
		double retryDelayInSeconds);
	void Dispose() override { lifetime.Cancel(); }
	bool Execute(const PlayerJourneyAction& action) override;

private:
	std::optional<PopupAction> Convert(const PlayerJourneyAction& action) const;
	std::nullopt_t Reject(const std::string& error, const std::string& logText = {}) const;
	void Execute(const PopupAction& action);

	Task<> ShowAndRest(PopupAction action);
	Task<> Show(PopupAction action);
	void OnShown(const PopupAction& action) const;
	void OnShowError(const PopupAction& action, const std::string& reason) const;

	const std::shared_ptr<IPopupsInternal> popups;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<ExecutedActions> executedActions;
	const double retryDelayInSeconds;
	std::vector<PopupAction> pendingActions; // whose popup is yet to be shown
	bool isResting = false;
	CancellationSource lifetime;
};

} // namespace velmora::PlayerJourney
