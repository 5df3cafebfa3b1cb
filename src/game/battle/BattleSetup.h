#pragma once

#include <memory>
#include <vector>

class NewCharacterHandler;

// The next battle that the battle flow prepares.
struct BattleSetup {
	std::vector<std::shared_ptr<NewCharacterHandler>> enemies;
	bool waitForScenarioSnap = true;
};
