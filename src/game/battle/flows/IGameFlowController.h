#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/Ref.h"
#include "engine/tasks/Task.h"

class CharacterWalk;
class GameStateController;
class NewCharacterHandler;

// Runs a game mode on a battle scene: decides which enemies come next, and what follows a victory or a defeat. A
// screen awaits Prepare, builds its views, then calls Start.
class IGameFlowController : public IDisposable {
public:
	// Of the battle that is being set up or fought. A boss or a wild critter stands first.
	virtual const std::vector<std::shared_ptr<NewCharacterHandler>>& enemies() const = 0;
	virtual Task<> Prepare(Ref<GameStateController> gameStateController) = 0;
	virtual void Start() = 0;
	// While on, no capture timer starts.
	virtual void SwitchInfiniteCaptureTime(bool enable) = 0;
	// True when the boss fight starts at once.
	virtual bool TriggerBossFight() = 0;
	// The player lets the wild critter go.
	virtual void SkipCapture() = 0;
	// Shows the capture that the gameplay service has made, and moves on.
	virtual Task<> TriggerCapture(CancellationToken cancellation) = 0;
	// Every fighter that the scene places, of either side. Valid after Prepare.
	virtual IEventBinder<Ref<CharacterWalk>>& onEnemySpawned() = 0;
};
