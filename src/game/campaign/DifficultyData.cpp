/*
 * Selects the loot table for a kind of level, and binds a difficulty's fields to stored names with
 * converters for the tables and multipliers.
 */
#include "game/campaign/DifficultyData.h"

#include "game/tables/SheetConverters.h"
#include "velmora/base/records/Members.h"

namespace critters {

const Array<std::int32_t>& DifficultyData::RankDrop(AreaLevelType type) const {
	// Boss and Level7 are tested by name. Anything else gets the table for levels 1 to 6, which
	// would include an enumerator added later.
	return type == AreaLevelType::Boss  ? runeBossRankDrop
		: type == AreaLevelType::Level7 ? runeLevel7RankDrop
										: runeLevel1To6RankDrop;
}

const Array<std::int32_t>& DifficultyData::RarityDrop(AreaLevelType type) const {
	return type == AreaLevelType::Boss  ? runeBossRarity
		: type == AreaLevelType::Level7 ? runeLevel7Rarity
										: runeLevel1To6Rarity;
}

void DifficultyData::List(Members& m) {
	m("Id", id)("Name", name);
	m("RuneLevel1To6RankDrop", runeLevel1To6RankDrop).Through(StringToRarityInt);
	m("RuneLevel7RankDrop", runeLevel7RankDrop).Through(StringToRarityInt);
	m("RuneBossRankDrop", runeBossRankDrop).Through(StringToRarityInt);
	m("RuneLevel1To6Rarity", runeLevel1To6Rarity).Through(StringToRarityInt);
	m("RuneLevel7Rarity", runeLevel7Rarity).Through(StringToRarityInt);
	m("RuneBossRarity", runeBossRarity).Through(StringToRarityInt);
	m("XpMultiplier", xpMultiplier).Through(StringToFloat)("CoinsMultiplier", coinsMultiplier).Through(StringToFloat);
	// The two bonuses are bound without a converter, unlike the tables and multipliers above.
	m("EnemyBonusLevel", enemyBonusLevel)("EnemyBonusRank", enemyBonusRank);
}

} // namespace critters
