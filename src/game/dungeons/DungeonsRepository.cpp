#include "game/dungeons/DungeonsRepository.h"

#include "base/records/Members.h"
#include "game/tables/Lookup.h"

void DungeonsRepository::Prepare() { FillLookup(dungeonConfigMap, dungeonConfigs, &DungeonConfig::id); }
void DungeonsRepository::List(Members& m) { m("DungeonConfigs", dungeonConfigs); }
