#include "game/badges/BadgeRules.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeInformation.h"
#include "game/data/Economy.h"
#include "game/rewards/RewardPackBuilder.h"

namespace critters {

std::shared_ptr<RewardPack> BadgeRules::RewardOf(const BadgeTierInfo& tier, const Economy& economy) {
	if (tier.rewardPack && !tier.rewardPack->list().empty()) return tier.rewardPack->Clone();
	return RewardPackBuilder().WithHardCurrency(economy.BadgeDexReward()).BuildPack();
}

std::vector<std::int32_t> BadgeRules::RecordNewTiers(
	const BadgeInformation& badge, BadgeDexEntry& entry, std::int32_t oldScore) {
	const std::int64_t now = DateTime::UtcNow().unixSeconds();
	const std::int32_t reached = entry.GetCurrentTierIndex(&badge);
	std::vector<std::int32_t> tiers;
	for (std::int32_t tier = badge.GetTierIndexForScore(oldScore) + 1; tier <= reached; ++tier) {
		entry.RecordTierAchievement(tier, now);
		tiers.push_back(tier);
	}
	return tiers;
}

} // namespace critters
