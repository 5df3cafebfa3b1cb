#include "game/events/QuestEvents.h"

namespace {

void ForEach(auto action) {
	action(QuestEvents::onCritterCaptured);
	action(QuestEvents::onCritterBreed);
	action(QuestEvents::onEquipmentAcquired);
	action(QuestEvents::onEquipmentUpgradeAttempt);
	action(QuestEvents::onShopItemPurchased);
	action(QuestEvents::onEnemyDefeated);
	action(QuestEvents::onBattleWon);
	action(QuestEvents::onSecondPlayed);
	action(QuestEvents::onQuestRefreshed);
	action(QuestEvents::onAreaCompleted);
	action(QuestEvents::onDungeonVictory);
	action(QuestEvents::onCritterEvolved);
}

} // namespace

void QuestEvents::Dispose() {
	ForEach([](auto& event) { event.Dispose(); });
}

std::size_t QuestEvents::handlerCount() {
	std::size_t count = 0;
	ForEach([&count](const auto& event) { count += event.handlerCount(); });
	return count;
}
