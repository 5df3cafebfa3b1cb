#pragma once

#include "game/debug/CheatServices.h"
#include "game/debug/DebugOption.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

#include <exception>

namespace critters {

class CritterDexStorage;
class InventoryStorage;
class PlayerStorage;
class RosterStorage;
class TutorialStorage;

// Base of debug options that change the player's state. They write directly to the save and the caches and ignore all
// rules. Available once the save is ready. An action that fails is not undone.
class BaseCheatsContainer : public Owned, public IDebugContainer, public IAsyncStartHook {
public:
	Task<> StartAsync(CancellationToken cancellation) override;

protected:
	explicit BaseCheatsContainer(CheatServices& services) : services(services) {}

	void Save();
	// Without an exception, the restart counts as intended.
	static void RestartGame(const std::exception_ptr& exception = {});

	CheatServices& services;
	// The live storages of the save.
	std::shared_ptr<InventoryStorage> inventory;
	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<CritterDexStorage> critterDexStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
};

} // namespace critters
