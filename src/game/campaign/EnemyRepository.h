#pragma once

#include "game/campaign/EnemyData.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace critters {

// All enemy species.
struct EnemyRepository {
	std::vector<std::shared_ptr<EnemyData>> enemyList;
	OrderedMap<std::string, std::shared_ptr<EnemyData>> enemies;

	void Prepare();
	// Searches the list, so it works without Prepare. Null for an unknown id.
	std::shared_ptr<EnemyData> GetEnemyDataAsset(std::string_view critterId) const;
	void List(Members& m);
};

} // namespace critters
