/*
 * Builds one reward pack from the consumables that the economy lists for the evolution tutorial,
 * plus the soft currency that RankUpCost gives for rank 2.
 */
#include "game/tutorials/EvolutionGift.h"

#include "game/data/Economy.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardPackBuilder.h"

namespace critters {

namespace {

constexpr std::int32_t PaidRank = 2;

} // namespace

std::shared_ptr<RewardPack> CreateEvolutionGift(const Economy& economy) {
	RewardPackBuilder gift;
	for (const auto& [itemType, count] : economy.EvolutionConsumablesTutorialRewards())
		gift.WithCurrency(itemType, count);
	return gift.WithSoftCurrency(economy.RankUpCost(PaidRank)).BuildPack();
}

} // namespace critters
