#pragma once

#include "engine/injection/Container.h"
#include "engine/tasks/Task.h"
#include "game/debug/CheatServices.h"
#include "game/debug/DebugOption.h"

#include <exception>

class CritterDexStorage;
class InventoryStorage;
class PlayerStorage;
class RosterStorage;
class TutorialStorage;

// Base of the options that change the player's state while the game runs. They write straight into the save and the
// caches, past all rules, and work once the save is ready. When an action fails, what it did before stays.
class BaseCheatsContainer : public Owned, public IDebugContainer, public IAsyncStartHook {
public:
	Task<> StartAsync(CancellationToken cancellation) override;

protected:
	explicit BaseCheatsContainer(CheatServices& services) : services(services) {}

	void Save();
	// Without an exception the restart was wanted.
	static void RestartGame(const std::exception_ptr& exception = {});

	CheatServices& services;
	// Live, in the save.
	std::shared_ptr<InventoryStorage> inventory;
	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<CritterDexStorage> critterDexStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
};
