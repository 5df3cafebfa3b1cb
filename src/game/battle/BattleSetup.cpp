#include "game/battle/BattleSetup.h"

#include "game/critters/NewCharacterHandler.h"

void BattleSetup::DisposeEnemies() {
	for (const std::shared_ptr<NewCharacterHandler>& enemy : std::exchange(enemies, {})) enemy->Dispose();
}
