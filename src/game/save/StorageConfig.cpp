/*
 * Holds the one list of storage types that code working on a whole save goes through, such as the
 * signing in SaveIntegrity. A storage class missing here gets no signature and is not verified.
 * The entries are addresses of the StorageTypeOf objects, of which there is one per class, so they
 * can be compared as pointers.
 */
#include "game/save/StorageConfig.h"

#include "game/save/BadgeDexStorage.h"
#include "game/save/CritterDexStorage.h"
#include "game/save/DungeonStorage.h"
#include "game/save/FeaturesUnlockStorage.h"
#include "game/save/FtueStorage.h"
#include "game/save/InventoryStorage.h"
#include "game/save/PlayerProfileStorage.h"
#include "game/save/PlayerProfilesStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/QuestsStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/SettingsStorage.h"
#include "game/save/StoreStorage.h"
#include "game/save/TutorialStorage.h"

namespace critters {

const std::vector<const StorageType*>& StorageConfig::Types() {
	// Built on the first call and then shared, so the returned reference stays valid.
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
