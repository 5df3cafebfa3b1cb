#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/events/Signal.h"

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
	inline static Signal<> onCritterCaptured;
	inline static Signal<std::string> onCritterBreed; // the new critter's id
	inline static Signal<> onEquipmentAcquired;
	inline static Signal<> onEquipmentUpgradeAttempt;
	inline static Signal<> onShopItemPurchased;
	inline static Signal<> onEnemyDefeated;
	inline static Signal<> onBattleWon;
	inline static Signal<> onSecondPlayed;
	inline static Signal<> onQuestRefreshed;
	inline static Signal<AreaIndex> onAreaCompleted;
	inline static Signal<DungeonVictory> onDungeonVictory;
	inline static Signal<CritterEvolution> onCritterEvolved;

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

	static void Dispose();
};

} // namespace critters
