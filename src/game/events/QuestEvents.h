#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/events/Signal.h"

#include <functional>
#include <string>
#include <vector>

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
	// Adds itself to the signals that lose their listeners when the game restarts.
	template<class Payload = void>
	class Counted : public Signal<Payload> {
	public:
		Counted() {
			disposers().push_back([this] { this->Dispose(); });
		}
	};

public:
	inline static Counted<> onCritterCaptured;
	inline static Counted<std::string> onCritterBreed; // the new critter's id
	inline static Counted<> onEquipmentAcquired;
	inline static Counted<> onEquipmentUpgradeAttempt;
	inline static Counted<> onShopItemPurchased;
	inline static Counted<> onEnemyDefeated;
	inline static Counted<> onBattleWon;
	inline static Counted<> onSecondPlayed;
	inline static Counted<> onQuestRefreshed;
	inline static Counted<AreaIndex> onAreaCompleted;
	inline static Counted<DungeonVictory> onDungeonVictory;
	inline static Counted<CritterEvolution> onCritterEvolved;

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

	static void Dispose() {
		for (const auto& dispose : disposers()) dispose();
	}

private:
	static std::vector<std::function<void()>>& disposers() {
		static std::vector<std::function<void()>> all;
		return all;
	}
};

} // namespace critters
