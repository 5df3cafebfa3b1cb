#pragma once

#include "game/badges/BadgeCondition.h"
#include "velmora/engine/assets/AssetKey.h"

namespace critters {

class RewardPack;

ENUM(BadgeCategory, Campaign, Battle, Critter, Dungeon);
ENUM(BadgeTier, None, Bronze, Silver, Gold, Platinum, Diamond);

// The medal of the tier. Empty for Diamond.
std::optional<AtlasSprite> GetSprite(BadgeTier tier);

struct BadgeTierInfo {
	BadgeTier tier{};
	std::int32_t scoreRequired = 0;
	std::shared_ptr<RewardPack> rewardPack;

	void List(Members& m);
};

// One badge: what it counts, and its tiers in order of the required score.
struct BadgeInformation {
	std::string id;
	std::string nameKey;
	std::string descriptionKey;
	AssetKey icon;
	std::vector<BadgeTierInfo> tiers;
	BadgeCategory category{};
	std::int32_t sortOrder = 0;
	std::shared_ptr<BadgeCondition> condition;

	// The highest tier for this score, or -1.
	std::int32_t GetTierIndexForScore(std::int32_t score) const;
	// Null if there is no such tier.
	const BadgeTierInfo* GetTier(std::int32_t tierIndex) const;
	std::int32_t tierCount() const { return static_cast<std::int32_t>(tiers.size()); }
	std::int32_t maxScore() const;
	std::string ToText() const { return id; }

	// The stage that must be completed for this badge, if it is a badge for a stage.
	std::optional<AreaIndex> GetUnlockedArea() const;
	bool unlocksAreaOnCompletion() const { return GetUnlockedArea().has_value(); }

	void List(Members& m);
};

} // namespace critters
