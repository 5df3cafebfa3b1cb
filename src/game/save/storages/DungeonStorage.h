/*
 * Declares the storage for dungeon progress, which goes into the cloud copy; its List decides
 * which members are saved.
 */
#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

struct DungeonProgress;

class DungeonStorage : public BaseStorage<DungeonStorage> {
public:
	NAMED(DungeonStorage);

	// Clones get their own copies of the progress objects, despite the shared pointers.
	OrderedMap<std::string, std::shared_ptr<DungeonProgress>> dungeonProgressMap; // by dungeon
	std::uint32_t totalDungeonsPlayed = 0;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
