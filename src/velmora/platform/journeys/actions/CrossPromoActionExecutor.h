#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/journeys/actions/ExecutedActions.h"
#include "velmora/platform/journeys/actions/IActionExecutor.h"

namespace velmora::PlayerJourney {

// Validates a cross-promotion reward and counts it in analytics. The cross-promotion service then observes the action,
// shows the popup and confirms it. One that the player has seen is only confirmed again.
class CrossPromoActionExecutor : public IActionExecutor {
public:
	CrossPromoActionExecutor(IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics,
		std::shared_ptr<ExecutedActions> executedActions);
	void Dispose() override;
	bool Execute(const PlayerJourneyAction& action) override;

private:
	struct CrossPromoPayload {
		std::string popupId;
		std::string campaignId;
		std::string clickLinkId;
		std::string rewardMetadata;

		void List(Members& m);
	};

	std::optional<CrossPromoPayload> Convert(const PlayerJourneyAction& action) const;
	std::nullopt_t Reject(const std::string& reason) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAnalytics> analytics;
	const std::shared_ptr<ExecutedActions> executedActions;
};

} // namespace velmora::PlayerJourney
