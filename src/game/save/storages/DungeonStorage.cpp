/*
 * Lists the progress map and the play counter for saving and copying.
 */
#include "game/save/storages/DungeonStorage.h"

#include "game/dungeons/DungeonProgress.h"

namespace critters {

void DungeonStorage::List(Members& m) {
	m("DungeonProgressMap", dungeonProgressMap)("TotalDungeonsPlayed", totalDungeonsPlayed);
}

} // namespace critters
