#pragma once

#include <memory>
#include <vector>

namespace critters {

class NewCharacterHandler;

// The next battle. A game flow sets it up and passes it to the battle scene.
struct BattleSetup {
	std::vector<std::shared_ptr<NewCharacterHandler>> enemies;
	// If true, the enemies approach before the battle starts. Otherwise it starts in the frame in which the scene takes
	// this setup.
	bool waitForScenarioSnap = true;

	// Only for the game flow, which created the enemies.
	void DisposeEnemies();
};

} // namespace critters
