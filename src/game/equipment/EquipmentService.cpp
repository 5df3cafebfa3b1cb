/*
 * Carries out the player's equipment actions on the cached inventory and sends them to the client.
 * Inspecting and selling change the cache at once, without awaiting an answer. Upgrading takes the
 * price first, awaits the answer and only then overwrites the item with the instance it contains.
 */
#include "game/equipment/EquipmentService.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/IEquipmentClient.h"
#include "game/equipment/IEquipmentsWriter.h"
#include "game/requests/IBrokerWriter.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/roster/IRosterWriter.h"

namespace critters {

void EquipmentService::Add(std::shared_ptr<CharacterEquipmentInstance> equipmentInstance, bool /*isNew*/) {
	equipmentsCache.Add(std::move(equipmentInstance));
}

std::shared_ptr<CharacterEquipmentInstance> EquipmentService::Withdraw(const std::string& equipmentId) {
	return equipmentsCache.Withdraw(equipmentId);
}

void EquipmentService::Inspect(std::string equipmentId) {
	equipmentsCache.InspectEquipment(equipmentId);
	client.Inspect(equipmentId);
}

std::shared_ptr<RewardPack> EquipmentService::Sell(std::string equipmentId) {
	// Has to come before the withdrawal, because ProceedsOf reads each item's rank from the cache.
	// An unknown id also throws here, before anything is withdrawn or sent.
	const auto proceeds = ProceedsOf({equipmentId});
	equipmentsCache.Withdraw(equipmentId);
	Expect(client.Sell(equipmentId, disposeToken()), proceeds);
	return proceeds;
}

std::shared_ptr<RewardPack> EquipmentService::SellMany(std::vector<std::string> equipmentIds) {
	const auto proceeds = ProceedsOf(equipmentIds);
	equipmentsCache.WithdrawMany(equipmentIds);
	Expect(client.SellMany(equipmentIds, disposeToken()), proceeds);
	return proceeds;
}

std::shared_ptr<RewardPack> EquipmentService::ProceedsOf(const std::vector<std::string>& equipmentIds) const {
	std::int64_t coins = 0;
	for (const auto& id : equipmentIds) coins += economy.EquipmentSellPrice(equipmentsCache.GetEquipment(id)->rank());
	return RewardPackBuilder().WithSoftCurrency(coins).BuildPack();
}

// The handlers are taken by value, so the coroutine keeps them alive while it waits for the
// answer.
Task<bool> EquipmentService::TryUpgradingItem(std::shared_ptr<EquipmentHandler> equipmentHandler,
	std::shared_ptr<NewCharacterHandler> equippedOn, CancellationToken cancellation, bool autoTriggerCacheUpdate) {
	const std::string relicId = equipmentHandler->uniqueId();
	const std::string wearerId = equippedOn ? equippedOn->uniqueId() : "";
	const auto wearer = rosterCache.GetMemberInstance(wearerId);
	// A worn item is found among its wearer's items under its slot; without a wearer it is looked
	// up in the inventory.
	const auto relic = wearer ? wearer->items().At(equipmentHandler->equipmentInstance()->equipmentType())
							  : equipmentsCache.GetInstance(relicId);
	// The default argument is evaluated at the call, so the exception carries the line of the
	// check that failed. The result is false so that each check can return it directly.
	const auto restart = [this](std::int32_t code, int line = __builtin_LINE()) {
		RestartGame(RequestException(code, "TryUpgradingItem", line));
		return false;
	};
	if (!relic) co_return restart(AnswerCode::NotFound);
	const std::int64_t cost = economy.EquipmentUpgradePrice(relic->rank());
	if (!broker.TryConsume(ItemType::SoftCurrency, cost, ConsumeSource::EquipmentUpgradeLevel)) {
		co_return restart(AnswerCode::Mismatch);
	}

	const auto answer = co_await client.UpgradeEquipmentAttempt(relicId, wearerId, cancellation);
	if (!Accept(answer)) co_return false;
	// The price was computed locally before the request, so an answer with another price ends here
	// and the item stays as it was.
	if (answer.upgradeCost != cost) co_return restart(AnswerCode::Mismatch);
	if (!answer.equipmentInstance) co_return answer.success;

	*relic = *answer.equipmentInstance;
	// The item was overwritten in place, so other holders of the same instance already have the
	// new values; the events only tell listeners to read them again.
	if (autoTriggerCacheUpdate) {
		equipmentHandler->TriggerUpdate();
		if (equippedOn) equippedOn->TriggerCharacterInstanceChanged();
	}
	co_return answer.success;
}

} // namespace critters
