#pragma once

#include "base/collections/OrderedMap.h"
#include "game/dungeons/DungeonConfig.h"

// A critter that is seen walking as a dungeon's boss.
struct DungeonBossWalk {
	std::string characterId;
};

// All dungeons.
struct DungeonsRepository {
	Array<std::shared_ptr<DungeonConfig>> dungeonConfigs;
	Array<DungeonBossWalk> dungeonBossWalks; // set by code, never read from JSON
	OrderedMap<std::string, std::shared_ptr<DungeonConfig>> dungeonConfigMap;

	void Prepare();
	void List(Members& m);
};
