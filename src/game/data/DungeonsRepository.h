/*
 * Holds dungeon configurations as read, plus a look-up by text key beside them.
 */
#pragma once

#include "base/OrderedMap.h"
#include "game/data/DungeonConfig.h"

struct DungeonsRepository {
	Array<std::shared_ptr<DungeonConfig>> dungeonConfigs;
	OrderedMap<std::string, std::shared_ptr<DungeonConfig>> dungeonConfigMap;

	void Prepare();
	void List(Members& m);
};
