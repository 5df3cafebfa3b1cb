#include "game/events/QuestEvents.h"

namespace critters {

void QuestEvents::Dispose() {
	onCritterCaptured.Dispose();
	onCritterBreed.Dispose();
	onEquipmentAcquired.Dispose();
	onEquipmentUpgradeAttempt.Dispose();
	onShopItemPurchased.Dispose();
	onEnemyDefeated.Dispose();
	onBattleWon.Dispose();
	onSecondPlayed.Dispose();
	onQuestRefreshed.Dispose();
	onAreaCompleted.Dispose();
	onDungeonVictory.Dispose();
	onCritterEvolved.Dispose();
}

} // namespace critters
