#include "game/save/DungeonStorage.h"

#include "game/dungeons/DungeonProgress.h"

void DungeonStorage::List(Members& m) {
	m("DungeonProgressMap", dungeonProgressMap)("TotalDungeonsPlayed", totalDungeonsPlayed);
}
