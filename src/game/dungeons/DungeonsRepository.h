#pragma once

#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonLevelId.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// A critter that walks around as the boss of a dungeon.
struct DungeonBossWalk {
	std::string characterId;
};

// What a run costs.
struct DungeonEntryFee {
	ItemType currency{};
	std::int32_t cost = 0;
};

// The configuration of all dungeons.
struct DungeonsRepository {
	Array<std::shared_ptr<DungeonConfig>> dungeonConfigs;
	Array<DungeonBossWalk> dungeonBossWalks; // set by code, never read from JSON
	OrderedMap<std::string, std::shared_ptr<DungeonConfig>> dungeonConfigMap;

	void Prepare();

	bool Contains(const DungeonLevelId& id) const;
	// These three throw when the level does not exist.
	const DungeonDifficultyData& DifficultyOf(const DungeonLevelId& id) const;
	DungeonEntryFee EntryFeeOf(const DungeonLevelId& id) const;
	// What a victory costs. The player's first run is free, sweeps never are.
	DungeonEntryFee RunFeeOf(const DungeonLevelId& id, bool isFree) const;
	// The level that opens after this one. After the last level, it is the last level again.
	std::int32_t LevelAfter(const DungeonLevelId& id) const;

	void List(Members& m);
};

} // namespace critters
