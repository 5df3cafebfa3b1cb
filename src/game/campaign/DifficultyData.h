#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/Array.h"

namespace velmora {
class Members;
}

namespace critters {

// The kinds of loot tables that a difficulty has.
ENUM(AreaLevelType, Level1to6, Level7, Boss);

// How one difficulty scales the campaign. The tables are weights for a random choice, in percent: index i stands for
// rank i, or for the rarity with the value i + 1.
struct DifficultyData {
	std::int32_t id = 0;
	std::string name;
	Array<std::int32_t> runeLevel1To6RankDrop;
	Array<std::int32_t> runeLevel7RankDrop;
	Array<std::int32_t> runeBossRankDrop;
	Array<std::int32_t> runeLevel1To6Rarity;
	Array<std::int32_t> runeLevel7Rarity;
	Array<std::int32_t> runeBossRarity;
	float xpMultiplier = 0;
	float coinsMultiplier = 0;
	std::int32_t enemyBonusLevel = 0;
	std::int32_t enemyBonusRank = 0;

	const Array<std::int32_t>& RankDrop(AreaLevelType type) const;
	const Array<std::int32_t>& RarityDrop(AreaLevelType type) const;

	void List(Members& m);
};

} // namespace critters
