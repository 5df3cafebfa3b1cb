#include "game/pacing/Tamer.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Defines.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreProductInstanceV2.h"
#include "game/store/StoreService.h"

#include <algorithm>

// What the tamer takes from the store: everything that is free, the bundles for gems once the party has all its places,
// and for spare coins what the party can use now.

namespace {

constexpr AreaIndex StoreStage{0, 0, 5};
// Treats are bought while a whole level costs no more than so many upgrades of a relic of the same rank.
constexpr double UpgradesForLevel = 12;

} // namespace

void Tamer::Shop() {
	if (highestStage() < StoreStage) return;
	StoreService& store = Get<StoreService>();
	for (const StoreSection section : ValuesOf<StoreSection>()) {
		store.CheckStoreRotation(section, {}).result();
		int slot = 0;
		for (const auto& product : store.GetSectionOrderedAvailableProducts(section, false)) {
			const bool isOnSale = !Get<IStoreReader>().IsLocked(section, slot++) &&
				product->AvailableInStore(clock.now);
			if (isOnSale && IsWanted(*product)) store.BuyProduct(product).result();
		}
	}
}

bool Tamer::IsWanted(const StoreProductInstanceV2& product) {
	if (product.CanBeObtainedForFree(clock.now)) return true;
	const Reward& reward = *product.content()->list().at(0);
	if (product.CanBeObtainedByWatchingAds(clock.now) || !HasRoom()) return false;
	if (product.priceType() == ProductPriceType::SoftCurrency)
		return HasSpareCoins(product.value()) && IsWorthCoins(reward, product.value());
	return product.priceType() == ProductPriceType::HardCurrency && product.section() == StoreSection::None &&
		Get<IRosterReader>().lockedPartySlotsChangedBinder().value() == 0 &&
		Amount(ItemType::HardCurrency) >= product.value();
}

bool Tamer::IsWorthCoins(const Reward& reward, std::int64_t price) {
	const Economy& economy = Get<Economy>();
	const Critter weakest = std::ranges::min(Members(), {}, Maturity);
	if (reward.rewardType == RewardType::Character) {
		const Rarity rarity = Get<CharacterRepository>().Item(reward.rewardId).rarity;
		return PupilOf(reward.rewardId) || StartingRank(rarity) > weakest->rank();
	}
	// Relics drop often enough.
	if (reward.rewardType != RewardType::Item) return false;

	const ItemType item = reward.ParseAsItemType();
	const bool isAtMaxLevel = weakest->level() >= weakest->maxLevel();
	if (IsRankUpConsumable(item)) return isAtMaxLevel && GetRank(item) == weakest->rank();
	if (isAtMaxLevel) return false;
	const double levels = static_cast<double>(reward.rewardAmount * economy.ConsumableXpGain(item)) /
		static_cast<double>(economy.XpRequiredForLevel(weakest->rank(), weakest->level()));
	return static_cast<double>(price) <= levels * UpgradesForLevel * economy.EquipmentUpgradePrice(weakest->rank());
}
