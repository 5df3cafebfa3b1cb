/*
 * Holds enemies as read, plus a look-up by text that Prepare fills.
 */
#pragma once

#include "base/OrderedMap.h"
#include "game/data/EnemyData.h"

#include <memory>

struct EnemyRepository {
	std::vector<std::shared_ptr<EnemyData>> enemyList;
	OrderedMap<std::string, std::shared_ptr<EnemyData>> enemies;

	void Prepare();
	void List(Members& m);
};
