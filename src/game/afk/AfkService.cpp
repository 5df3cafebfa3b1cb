/*
 * Requests the idle rewards into a cache and turns them into packs when the player collects.
 * Initialize checks for rewards at once if an absence is still open, and again on each Focused
 * event; LoadAfkRewards waits for a trusted clock before it asks the client. GetAfkRewardPack
 * reads the cache, sends the collection and then clears the cache.
 */
#include "game/afk/AfkService.h"

#include "game/afk/IAfkClient.h"
#include "game/afk/IAfkRewardsWriter.h"
#include "game/critters/ICharacterInstance.h"
#include "game/data/Economy.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/AppDateTime.h"
#include "game/wallet/ConsumeSource.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

void AfkService::Initialize() {
	disposables.Add(AppStateChangedEvent::Bind(this, [this](ApplicationState state) {
		if (state == ApplicationState::Focused) CheckAfkRewards();
	}));
	if (afkClient.isAbsenceOpen()) CheckAfkRewards();
}

Task<> AfkService::LoadAfkRewards() {
	// A new check replaces one that still waits for the clock. The request below uses
	// disposeToken() instead, so a later check does not cancel it.
	const CancellationToken cancellation = loading.Replace({disposeToken()});
	if (!AppDateTime::isTrusted()) co_await WaitUntil(&AppDateTime::isTrusted, cancellation);
	const auto answer = co_await afkClient.GetAfkRewards(disposeToken());
	if (answer.value) afkCache.SetCache(*answer.value);
}

std::shared_ptr<RewardPack> AfkService::GetAfkRewardPack(const OrderedSet<std::string>& equipmentsToSell) {
	OrderedMap<std::string, std::shared_ptr<ICharacterEquipmentInstance>> relics;
	std::vector<std::string> relicIds;
	for (const auto& relic : afkCache.GetEquipmentRewards()) {
		relics.Set(relic->uniqueId(), relic);
		relicIds.push_back(relic->uniqueId());
	}
	std::int64_t soldValue = 0;
	for (const std::string& uniqueId : equipmentsToSell)
		soldValue += economy.EquipmentSellPrice(relics.At(uniqueId)->rank());

	const auto packWith = [&](std::int64_t softCurrency) {
		const auto findRelic = [&relics](const std::string& uniqueId) { return relics.At(uniqueId); };
		return rewardsFactory.CreateAfkRewards(
			softCurrency, afkCache.accumulatedXp(), relicIds, findRelic, equipmentsToSell);
	};
	// With 100 coins accumulated and relics sold for 30, the first pack is built from 100 and the
	// second from 70. Both are built before SetRewardsCollected empties the cache they read.
	const auto expected = packWith(afkCache.accumulatedSoftCurrency());
	const auto stillToShow = packWith(afkCache.accumulatedSoftCurrency() - soldValue);
	Expect(afkClient.CollectAfkRewards(equipmentsToSell, disposeToken()), expected);
	afkCache.SetRewardsCollected();
	return stillToShow;
}

void AfkService::RevertSoldEquipment(std::int64_t accumulatedSoftCurrency) {
	if (accumulatedSoftCurrency > 0)
		broker.TryConsume(ItemType::SoftCurrency, accumulatedSoftCurrency, ConsumeSource::AfkRevert);
}

} // namespace critters
