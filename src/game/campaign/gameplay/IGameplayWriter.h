#pragma once

#include "game/campaign/gameplay/IGameplayEventTrigger.h"

#include <memory>
#include <vector>

class IGameFlowController;
struct DefaultBattle;

// Changes the queue of battles. That is for the gameplay service alone; tutorials use the walking switch.
class IGameplayWriter : public IGameplayEventTrigger {
public:
	using Battles = std::vector<std::shared_ptr<DefaultBattle>>;

	virtual void SetInfiniteWalkingEnabled(bool enabled) = 0;
	virtual void SetCache(const Battles& newBattles, std::shared_ptr<DefaultBattle> bossBattle) = 0;
	virtual void AddBattles(const Battles& newBattles) = 0;
	// Also ends a boss fight. The boss battle itself stays.
	virtual void ClearBattles() = 0;
	// Locks the party and makes the boss battle the one in progress.
	virtual std::shared_ptr<DefaultBattle> StartBossBattle() = 0;
	// Ends the battle in progress and gives it. Throws InvalidOperationException when there is none.
	virtual std::shared_ptr<DefaultBattle> DequeueBattle() = 0;
	virtual void SetDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) = 0;
	virtual void SetAutoCapture(bool state) = 0;
};
