#include "velmora/platform/journeys/actions/CrossPromoActionExecutor.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/journeys/AnalyticsEvents.h"

namespace velmora::PlayerJourney {

void CrossPromoActionExecutor::CrossPromoPayload::List(Members& m) {
	m("popupId", popupId)("campaignId", campaignId)("clickLinkId", clickLinkId)("rewardMetadata", rewardMetadata);
}

CrossPromoActionExecutor::CrossPromoActionExecutor(
	IPlatformLogger& logger, std::shared_ptr<IAnalytics> analytics, std::shared_ptr<ExecutedActions> executedActions)
	: logger(logger.Extend()->WithPrefix("[CrossPromoActionExecutor]")),
	  analytics(std::move(analytics)),
	  executedActions(std::move(executedActions)) {}

void CrossPromoActionExecutor::Dispose() { logger->LogDebug("Disposed"); }

bool CrossPromoActionExecutor::Execute(const PlayerJourneyAction& action) {
	const auto payload = Convert(action);
	if (!payload) {
		logger->LogWarning("Invalid parameter type: IAction");
		return true;
	}
	if (executedActions->ConfirmAgain({payload->popupId, 0, action.actionId, true, action.actionType})) return false;

	const std::string ids = Format("PopupId: {0}, Id: {1}", payload->popupId, action.actionId);
	logger->LogDebug("Executing CrossPromo action - " + ids);
	analytics->SendEvent(AnalyticsEvents::ActionExecuted,
		{{"action-id", action.actionId}, {"action-type", "cross-promo-executed"}, {"popup-id", payload->popupId}});
	logger->LogDebug("CrossPromo action executed successfully - " + ids);
	return true;
}

std::optional<CrossPromoActionExecutor::CrossPromoPayload> CrossPromoActionExecutor::Convert(
	const PlayerJourneyAction& action) const {
	if (action.actionId.empty()) return Reject("Action ID is null or empty");

	logger->LogDebug("Converting action - ActionId: " + action.actionId + ", Payload: " + action.payload);
	try {
		const auto payload = FromJson<CrossPromoPayload>(action.payload);
		if (payload.popupId.empty())
			return Reject("PopupId is null or empty after deserialization - Payload: " + action.payload);
		logger->LogDebug("Converted to CrossPromoAction - PopupId: {0}, CampaignId: {1}, ClickLinkId: {2}, Id: {3}", {},
			{payload.popupId, payload.campaignId, payload.clickLinkId, action.actionId});
		return payload;
	} catch (const JsonException& failure) {
		return Reject("Failed to convert action: " + failure.message());
	}
}

std::nullopt_t CrossPromoActionExecutor::Reject(const std::string& reason) const {
	logger->LogError(reason);
	return std::nullopt;
}

} // namespace velmora::PlayerJourney
