#include "game/dungeons/DungeonsRepository.h"

#include "base/Members.h"
#include "game/data/Lookup.h"

void DungeonsRepository::Prepare() { FillLookup(dungeonConfigMap, dungeonConfigs, &DungeonConfig::id); }
void DungeonsRepository::List(Members& m) { m("DungeonConfigs", dungeonConfigs); }
