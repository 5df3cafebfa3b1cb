#pragma once

#include <memory>

class InventoryStorage;
class PlayerStorage;
class RosterStorage;

// Reports what the player owns and gets the live storages for it once they are loaded.
class ISaveAnalytics {
public:
	virtual ~ISaveAnalytics() = default;
	virtual void Setup(std::shared_ptr<RosterStorage> roster, std::shared_ptr<PlayerStorage> player,
		std::shared_ptr<InventoryStorage> inventory) = 0;
};
