#pragma once

#include "base/collections/OrderedMap.h"
#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonLevelId.h"

// A critter that is seen walking as a dungeon's boss.
struct DungeonBossWalk {
	std::string characterId;
};

// What one run costs.
struct DungeonEntryFee {
	ItemType currency{};
	std::int32_t cost = 0;
};

// All dungeons.
struct DungeonsRepository {
	Array<std::shared_ptr<DungeonConfig>> dungeonConfigs;
	Array<DungeonBossWalk> dungeonBossWalks; // set by code, never read from JSON
	OrderedMap<std::string, std::shared_ptr<DungeonConfig>> dungeonConfigMap;

	void Prepare();

	bool Contains(const DungeonLevelId& id) const;
	// These throw for a level that does not exist.
	const DungeonDifficultyData& DifficultyOf(const DungeonLevelId& id) const;
	DungeonEntryFee EntryFeeOf(const DungeonLevelId& id) const;
	// The last level is followed by itself.
	std::int32_t LevelAfter(const DungeonLevelId& id) const;

	void List(Members& m);
};
