#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

namespace critters {

class BadgeDexStorage;
class CritterDexStorage;
class DungeonStorage;
class FeaturesUnlockStorage;
class InventoryStorage;
class PlayerProfileStorage;
class PlayerProfilesStorage;
class PlayerStorage;
class QuestsStorage;
class RosterStorage;
class SettingsStorage;
class StoreStorage;
class TutorialStorage;

// Copies of the save's storages to fill the caches, since caches share no objects with the save.
struct InitializationResponse : BaseResponse<> {
	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
	std::shared_ptr<StoreStorage> storeStorage;
	std::shared_ptr<QuestsStorage> questsStorage;
	std::shared_ptr<CritterDexStorage> critterDexStorage;
	std::shared_ptr<BadgeDexStorage> badgeDexStorage;
	std::shared_ptr<SettingsStorage> settingsStorage;
	std::shared_ptr<PlayerProfileStorage> playerProfileStorage;
	std::shared_ptr<PlayerProfilesStorage> playerProfilesStorage;
	std::shared_ptr<DungeonStorage> dungeonStorage;
	std::shared_ptr<FeaturesUnlockStorage> featuresUnlockStorage;
};

} // namespace critters
