#include "game/battle/BattleSetup.h"

#include "game/critters/NewCharacterHandler.h"

namespace critters {

void BattleSetup::DisposeEnemies() {
	for (const std::shared_ptr<NewCharacterHandler>& enemy : std::exchange(enemies, {})) enemy->Dispose();
}

} // namespace critters
