#include "game/save/DungeonStorage.h"

#include "game/data/DungeonProgress.h"

void DungeonStorage::List(Members& m) {
	m("DungeonProgressMap", dungeonProgressMap)("TotalDungeonsPlayed", totalDungeonsPlayed);
}
