#include "game/campaign/EnemyRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

#include <algorithm>

namespace critters {

void EnemyRepository::Prepare() { FillLookup(enemies, enemyList, &EnemyData::critterId); }

std::shared_ptr<EnemyData> EnemyRepository::GetEnemyDataAsset(std::string_view critterId) const {
	const auto found = std::ranges::find_if(
		enemyList, [critterId](const auto& enemy) { return enemy && enemy->critterId == critterId; });
	return found == enemyList.end() ? nullptr : *found;
}

void EnemyRepository::List(Members& m) { m("EnemyList", enemyList); }

} // namespace critters
