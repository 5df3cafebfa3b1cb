#include "velmora/platform/crosspromo/popups/CrossPromoEventAdapter.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/popups/IPopups.h"

namespace velmora::CrossPromo {

namespace {

struct CrossPromoActionData {
	std::string campaignId;
	std::string popupId;
	std::string clickLinkId;

	bool IsValid() const { return !popupId.empty() && !clickLinkId.empty(); }
	void List(Members& m) { m("campaignId", campaignId)("popupId", popupId)("clickLinkId", clickLinkId); }
};

} // namespace

CrossPromoEventAdapter::CrossPromoEventAdapter(
	IPlayerJourney* playerJourney, IPopups* popups, const std::shared_ptr<IPlatformLogger>& logger)
	: logger(logger->WithPrefix("[CrossPromoEventAdapter]")) {
	if (playerJourney)
		disposables.Add(playerJourney->onActionTriggered().Bind(this, &CrossPromoEventAdapter::OnActionTriggered));
	if (!popups) return;
	disposables.Add({popups->onPopupDelivered().Bind(this, [this](const std::string& id) { popupDelivered.Set(id); }),
		popups->onPopupClicked().Bind(this, [this](const std::string& id) { popupClicked.Set(id); })});
}

void CrossPromoEventAdapter::OnActionTriggered(const PlayerJourney::PlayerJourneyAction& action) {
	if (action.actionType != PlayerJourney::ActionsType::CrossPromoReward) return;
	if (const auto trigger = DeserializeCrossPromoAction(action)) triggered.Set(*trigger);
}

std::optional<CrossPromoTrigger> CrossPromoEventAdapter::DeserializeCrossPromoAction(
	const PlayerJourney::PlayerJourneyAction& action) const {
	if (action.payload.empty()) return {};
	try {
		const auto data = FromJson<std::optional<CrossPromoActionData>>(action.payload);
		if (data && data->IsValid()) return CrossPromoTrigger{data->clickLinkId, data->popupId, action.actionId};
	} catch (const JsonException& failure) {
		logger->LogError("Error deserializing cross-promo action payload: " + failure.message());
	}
	return {};
}

} // namespace velmora::CrossPromo
