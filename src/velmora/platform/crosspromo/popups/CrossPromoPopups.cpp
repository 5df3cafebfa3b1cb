#include "velmora/platform/crosspromo/popups/CrossPromoPopups.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/platform/core/Failures.h"

namespace velmora::CrossPromo {

namespace {

std::string IdsOf(const std::string& popupId, const DeepLinks::CrossPromoClickLink& link) {
	return Format(
		"PopupId={0}, ClickLinkId={1}, CampaignId={2}", popupId, OrUnknown(link.id), OrUnknown(link.campaignId));
}

} // namespace

CrossPromoPopups::CrossPromoPopups(std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi,
	std::shared_ptr<ClickLinkCache> clickLinksByPopupId, std::shared_ptr<IPlatformLogger> logger,
	CrossPromoAnalytics analytics)
	: deepLinkApi(std::move(deepLinkApi)),
	  clickLinksByPopupId(std::move(clickLinksByPopupId)),
	  logger(std::move(logger)),
	  analytics(std::move(analytics)) {}

void CrossPromoPopups::SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource) {
	eventSourceBindings.Dispose();
	if (!eventSource) return;
	const auto start = [this](const CrossPromoTrigger& trigger) { OnCrossPromoTriggered(trigger).Forget(); };
	eventSourceBindings.Add({eventSource->onCrossPromoTriggered().Bind(this, start),
		eventSource->onPopupDelivered().Bind(this, &CrossPromoPopups::OnPopupDelivered),
		eventSource->onPopupClicked().Bind(this, &CrossPromoPopups::OnPopupClicked), eventSource});
}

Task<> CrossPromoPopups::OnCrossPromoTriggered(CrossPromoTrigger trigger) {
	const auto& [clickLinkId, popupId, actionId] = trigger;
	logger->LogDebug(
		"Cross promo triggered: ClickLinkId={0}, PopupId={1}, ActionId={2}", {}, {clickLinkId, popupId, actionId});
	analytics.Send(AnalyticsEvents::CrossPromoTriggered,
		{{"click_link_id", clickLinkId}, {"popup_id", popupId}, {"action_id", actionId}});
	// The journey repeats the action with each state until it is confirmed.
	const std::pair action(actionId, popupId); // a faulty action has no id
	if (!pendingActions.insert(action).second) co_return logger->LogDebug("Action is under way: " + actionId);
	const ScopeExit end([this, action] { pendingActions.erase(action); });

	if (!co_await UpdateClickLinkByPopupId(clickLinkId, popupId))
		co_return logger->LogError("Failed to update click link for popup '" + popupId + "', skipping popup display");
	logger->LogDebug("Click link updated successfully, showing popup: PopupId=" + popupId);
	co_await ShowPopup(popupId, actionId);
}

Task<bool> CrossPromoPopups::UpdateClickLinkByPopupId(std::string clickLinkId, std::string popupId) {
	clickLinksByPopupId->RemoveExpired();
	if (const ClickLink* cached = clickLinksByPopupId->Find(popupId)) {
		if (cached->id == clickLinkId) {
			logger->LogDebug(
				"Click link already cached with matching ID: PopupId={0}, ClickLinkId={1}", {}, {popupId, clickLinkId});
			co_return true;
		}
		logger->LogDebug("PopupId={0} cached with different ClickLinkId ({1}), updating to new ClickLinkId={2}", {},
			{popupId, cached->id, clickLinkId});
	}
	try {
		co_return co_await FetchClickLink(clickLinkId, popupId);
	} catch (const Cancelled&) {
		logger->LogDebug("UpdateClickLinkByPopupId was cancelled for popupId=" + popupId);
		throw;
	} catch (const Exception& failure) {
		logger->LogError("UpdateClickLinkByPopupId failed with exception: " + failure.message());
		co_return false;
	}
}

Task<bool> CrossPromoPopups::FetchClickLink(std::string clickLinkId, std::string popupId) {
	const auto link = co_await deepLinkApi->GetClickLinkById(clickLinkId);
	if (!link.IsSuccessful()) {
		logger->LogError("UpdateClickLinkByPopupId failed: " + MessageOfFailure(link.exception()));
		co_return false;
	}
	logger->LogDebug("UpdateClickLinkByPopupId success: " + IdsOf(popupId, link.value()));
	clickLinksByPopupId->Store(popupId, link.value());
	co_return true;
}

Task<> CrossPromoPopups::ShowPopup(std::string popupId, std::string actionId) {
	const std::string ids = Format("PopupId={0}, ActionId={1}", popupId, actionId);
	const auto delegate = actionDelegate; // a copy, since it may be replaced during the wait
	if (!delegate) co_return logger->LogWarning("No actionDelegate set, cannot show popup: " + ids);

	logger->LogDebug("Showing popup via delegate: " + ids);
	if (!co_await delegate->ShowPopup(popupId))
		co_return logger->LogError("Failed to show popup: " + popupId + ", action confirmation skipped");

	logger->LogDebug("Popup shown successfully, confirming action: " + actionId);
	if (co_await ConfirmAction(actionId))
		logger->LogDebug("Action confirmed successfully, confirmed action: " + actionId);
	else
		logger->LogError("Failed to confirm action: " + actionId);
}

Task<bool> CrossPromoPopups::ConfirmAction(std::string actionId) {
	const auto delegate = actionDelegate;
	if (actionId.empty()) {
		logger->LogError("Cannot confirm action: actionId is null or empty");
		co_return false;
	}
	if (!delegate) {
		logger->LogError("Cannot confirm action '" + actionId + "': ActionDelegate is not set");
		co_return false;
	}
	logger->LogDebug("Confirming CrossPromo action in PlayerJourney: " + actionId);
	if (!co_await delegate->ConfirmAction(actionId)) {
		logger->LogError("Failed to confirm CrossPromo action: " + actionId);
		co_return false;
	}
	logger->LogDebug("CrossPromo action confirmed successfully: " + actionId);
	co_return true;
}

void CrossPromoPopups::OnPopupDelivered(const std::string& popupId) {
	if (!Track(popupId, AnalyticsEvents::PopupDelivered, viewed, "Popup delivered impression tracked: "))
		logger->LogDebug("Popup delivered but no cross-promo clickLink found for popupId=" + popupId);
}

void CrossPromoPopups::OnPopupClicked(const std::string& popupId) {
	if (!Track(popupId, AnalyticsEvents::PopupClicked, clicked, "Popup clicked tracked: "))
		logger->LogDebug("Popup clicked but no cross-promo clickLink found for popupId=" + popupId);
}

bool CrossPromoPopups::Track(
	const std::string& popupId, const char* eventName, BindableEvent<ClickLink>& event, const char* logText) {
	const ClickLink* cached = clickLinksByPopupId->Find(popupId);
	if (!cached) return false;

	const ClickLink link = *cached; // a copy, since a handler may remove it from the cache
	analytics.Send(eventName,
		{{"popup_id", popupId}, {"click_link_exists", "true"}, {"click_link_id", OrUnknown(link.id)},
			{"campaign_id", OrUnknown(link.campaignId)}});
	event.Set(link);
	logger->LogDebug(logText + IdsOf(popupId, link));
	return true;
}

} // namespace velmora::CrossPromo
