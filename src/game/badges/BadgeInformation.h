#pragma once

#include "engine/assets/AssetKey.h"
#include "game/badges/BadgeCondition.h"

class RewardPack;

ENUM(BadgeCategory, Campaign, Battle, Critter, Dungeon);
ENUM(BadgeTier, None, Bronze, Silver, Gold, Platinum, Diamond);

// The tier's medal; there is none for Diamond.
std::optional<AtlasSprite> GetSprite(BadgeTier tier);

struct BadgeTierInfo {
	BadgeTier tier{};
	std::int32_t scoreRequired = 0;
	std::shared_ptr<RewardPack> rewardPack;

	void List(Members& m);
};

// One achievement: what it counts, and its tiers by ascending score.
struct BadgeInformation {
	std::string id;
	std::string nameKey;
	std::string descriptionKey;
	AssetKey icon;
	std::vector<BadgeTierInfo> tiers;
	BadgeCategory category{};
	std::int32_t sortOrder = 0;
	std::shared_ptr<BadgeCondition> condition;

	// The highest tier reached with a score, -1 for none.
	std::int32_t GetTierIndexForScore(std::int32_t score) const;
	// Null when there is no such tier.
	const BadgeTierInfo* GetTier(std::int32_t tierIndex) const;
	std::int32_t tierCount() const { return static_cast<std::int32_t>(tiers.size()); }
	std::int32_t maxScore() const;
	std::string ToText() const { return id; }

	// The stage whose completion the badge stands for, if it is such a badge.
	std::optional<AreaIndex> GetUnlockedArea() const;
	bool unlocksAreaOnCompletion() const { return GetUnlockedArea().has_value(); }

	void List(Members& m);
};
