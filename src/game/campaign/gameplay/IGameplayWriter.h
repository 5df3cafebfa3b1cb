#pragma once

#include "game/campaign/gameplay/IGameplayEventTrigger.h"

#include <memory>
#include <vector>

namespace critters {

class IGameFlowController;
struct DefaultBattle;

// Changes the queue of battles. Only the gameplay service may do that; tutorials use SetInfiniteWalkingEnabled, and
// popups HoldCaptureTime.
class IGameplayWriter : public IGameplayEventTrigger {
public:
	using Battles = std::vector<std::shared_ptr<DefaultBattle>>;

	virtual void SetInfiniteWalkingEnabled(bool enabled) = 0;
	virtual void SetCache(const Battles& newBattles, std::shared_ptr<DefaultBattle> bossBattle) = 0;
	virtual void AddBattles(const Battles& newBattles) = 0;
	// Also ends a boss fight, but keeps the boss battle for the next attempt.
	virtual void ClearBattles() = 0;
	// Makes the boss battle the current one, and locks the party.
	virtual std::shared_ptr<DefaultBattle> StartBossBattle() = 0;
	// Removes the current battle from the queue and returns it. Throws InvalidOperationException if there is none.
	virtual std::shared_ptr<DefaultBattle> DequeueBattle() = 0;
	virtual void SetDefaultGameFlowController(std::shared_ptr<IGameFlowController> controller) = 0;
	virtual void SetAutoCapture(bool state) = 0;
	// For popups that keep the player from the bell: a tired critter waits until the token is disposed. After some
	// minutes it runs off all the same, since a popup that was left open must not keep the party from earning all
	// night.
	[[nodiscard]] virtual Token HoldCaptureTime() = 0;
};

} // namespace critters
