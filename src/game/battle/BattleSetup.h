#pragma once

#include <memory>
#include <vector>

class NewCharacterHandler;

// The next battle, as a flow hands it to the battle scene.
struct BattleSetup {
	std::vector<std::shared_ptr<NewCharacterHandler>> enemies;
	// The enemies approach first. Otherwise the battle starts in the frame in which the scene takes it.
	bool waitForScenarioSnap = true;

	// For the flow that made them.
	void DisposeEnemies();
};
