#pragma once

#include "base/collections/OrderedMap.h"
#include "game/campaign/EnemyData.h"

#include <memory>

// All kinds of enemies.
struct EnemyRepository {
	std::vector<std::shared_ptr<EnemyData>> enemyList;
	OrderedMap<std::string, std::shared_ptr<EnemyData>> enemies;

	void Prepare();
	// Asks the list itself, so it needs no preparation. Null when there is none.
	std::shared_ptr<EnemyData> GetEnemyDataAsset(std::string_view critterId) const;
	void List(Members& m);
};
