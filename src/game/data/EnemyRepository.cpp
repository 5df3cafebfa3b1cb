/*
 * Keys the listed enemies by critterId, so they are found by text.
 */
#include "game/data/EnemyRepository.h"

#include "base/Members.h"
#include "game/data/Lookup.h"

void EnemyRepository::Prepare() { FillLookup(enemies, enemyList, &EnemyData::critterId); }
void EnemyRepository::List(Members& m) { m("EnemyList", enemyList); }
