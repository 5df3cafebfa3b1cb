#pragma once

#include <memory>

namespace critters {

class InventoryStorage;
class PlayerStorage;
class RosterStorage;

// Reports the player's possessions to analytics. It gets the live storages once the save is loaded.
class ISaveAnalytics {
public:
	virtual ~ISaveAnalytics() = default;
	virtual void Setup(std::shared_ptr<RosterStorage> roster, std::shared_ptr<PlayerStorage> player,
		std::shared_ptr<InventoryStorage> inventory) = 0;
};

} // namespace critters
