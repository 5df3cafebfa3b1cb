/*
 * Builds the one list of storage classes that make up a save. Each entry is the address of the
 * class's StorageTypeOf object, which is also its identity when types are compared. A new storage
 * class needs its header included here, since StorageTypeOf creates the object and so needs the
 * full class, and an entry at the right place in the reading order.
 */
#include "game/save/storages/StorageConfig.h"

#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/FeaturesUnlockStorage.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerProfilesStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/QuestsStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/SettingsStorage.h"
#include "game/save/storages/StoreStorage.h"
#include "game/save/storages/TutorialStorage.h"

namespace critters {

const std::vector<const StorageType*>& StorageConfig::Types() {
	// Built on the first call and kept until the program ends, so callers may hold the reference.
	static const std::vector<const StorageType*> types{
		&StorageTypeOf<FtueStorage>,
		&StorageTypeOf<StoreStorage>,
		&StorageTypeOf<PlayerStorage>,
		&StorageTypeOf<InventoryStorage>,
		&StorageTypeOf<CritterDexStorage>,
		&StorageTypeOf<BadgeDexStorage>,
		&StorageTypeOf<RosterStorage>,
		&StorageTypeOf<TutorialStorage>,
		&StorageTypeOf<QuestsStorage>,
		&StorageTypeOf<SettingsStorage>,
		&StorageTypeOf<PlayerProfileStorage>,
		&StorageTypeOf<PlayerProfilesStorage>,
		&StorageTypeOf<DungeonStorage>,
		&StorageTypeOf<FeaturesUnlockStorage>,
	};
	return types;
}

} // namespace critters
