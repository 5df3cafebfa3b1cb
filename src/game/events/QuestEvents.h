#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/events/GameSignal.h"

#include <string>

namespace critters {

struct DungeonVictory {
	std::string dungeonId;
	int difficulty = 0;
	int level = 0;
};

struct CritterEvolution {
	std::string critterId;
	std::uint8_t newRank = 0;
};

// What the player does. Daily quests and badges count these events.
class QuestEvents {
public:
	inline static GameSignal<> onCritterCaptured;
	inline static GameSignal<std::string> onCritterBreed; // the new critter's id
	inline static GameSignal<> onEquipmentAcquired;
	inline static GameSignal<> onEquipmentUpgradeAttempt;
	inline static GameSignal<> onShopItemPurchased;
	inline static GameSignal<> onEnemyDefeated;
	inline static GameSignal<> onBattleWon;
	inline static GameSignal<> onSecondPlayed;
	inline static GameSignal<> onQuestRefreshed;
	inline static GameSignal<AreaIndex> onAreaCompleted;
	inline static GameSignal<DungeonVictory> onDungeonVictory;
	inline static GameSignal<CritterEvolution> onCritterEvolved;

	static void TriggerCritterCaptured() { onCritterCaptured.Trigger(); }
	static void TriggerCritterBreed(const std::string& critterId) { onCritterBreed.Trigger(critterId); }
	static void TriggerEquipmentAcquired() { onEquipmentAcquired.Trigger(); }
	static void TriggerEquipmentUpgradeAttempt() { onEquipmentUpgradeAttempt.Trigger(); }
	static void TriggerShopItemPurchased() { onShopItemPurchased.Trigger(); }
	static void TriggerEnemyDefeated() { onEnemyDefeated.Trigger(); }
	static void TriggerBattleWon() { onBattleWon.Trigger(); }
	static void TriggerSecondPlayed() { onSecondPlayed.Trigger(); }
	static void TriggerQuestRefreshed() { onQuestRefreshed.Trigger(); }
	static void TriggerAreaCompleted(const AreaIndex& areaIndex) { onAreaCompleted.Trigger(areaIndex); }
	static void TriggerDungeonVictory(const std::string& dungeonId, int difficulty, int level) {
		onDungeonVictory.Trigger({dungeonId, difficulty, level});
	}
	static void TriggerCritterEvolved(const std::string& critterId, std::uint8_t newRank) {
		onCritterEvolved.Trigger({critterId, newRank});
	}
};

} // namespace critters
