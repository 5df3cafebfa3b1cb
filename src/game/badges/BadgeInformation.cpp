#include "game/badges/BadgeInformation.h"

#include "game/rewards/RewardPack.h"
#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

std::optional<AtlasSprite> GetSprite(BadgeTier tier) {
	switch (tier) {
	case BadgeTier::Bronze: return AtlasSprite(Atlases::Items, "medal_achievement_bronze");
	case BadgeTier::Silver: return AtlasSprite(Atlases::Items, "medal_achievement_silver");
	case BadgeTier::Gold: return AtlasSprite(Atlases::Items, "medal_achievement_gold");
	case BadgeTier::Platinum: return AtlasSprite(Atlases::Items, "medal_achievement_platinum");
	default: return std::nullopt;
	}
}

std::int32_t BadgeInformation::GetTierIndexForScore(std::int32_t score) const {
	for (std::int32_t index = tierCount() - 1; index >= 0; --index) {
		if (GetTier(index)->scoreRequired <= score) return index;
	}
	return -1;
}

const BadgeTierInfo* BadgeInformation::GetTier(std::int32_t tierIndex) const {
	return tierIndex >= 0 && tierIndex < tierCount() ? &tiers[static_cast<std::size_t>(tierIndex)] : nullptr;
}

std::int32_t BadgeInformation::maxScore() const {
	return tiers.empty() ? 0 : std::ranges::max(tiers, {}, &BadgeTierInfo::scoreRequired).scoreRequired;
}

std::optional<AreaIndex> BadgeInformation::GetUnlockedArea() const {
	const auto area = std::dynamic_pointer_cast<CampaignAreaCondition>(condition);
	return area ? std::optional(area->areaIndex) : std::nullopt;
}

void BadgeTierInfo::List(Members& m) { m("Tier", tier)("ScoreRequired", scoreRequired)("RewardPack", rewardPack); }

void BadgeInformation::List(Members& m) {
	m("Id", id)("NameKey", nameKey)("DescriptionKey", descriptionKey)("Icon", icon)("Tiers", tiers);
	m("Category", category)("SortOrder", sortOrder)("Condition", condition);
}

} // namespace critters
