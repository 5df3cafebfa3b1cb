#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class CharacterWalk;
class GameStateController;
class NewCharacterHandler;

// The state machine of a game mode. It decides which battle comes next and what follows a victory or a defeat, while
// the battle scene (GameStateController) simulates the fight. A screen awaits Prepare, creates its views, then calls
// Start.
class IGameFlowController : public IDisposable {
public:
	// The enemies of the present or the next battle. A boss or a wild critter comes first.
	virtual const std::vector<std::shared_ptr<NewCharacterHandler>>& enemies() const = 0;
	virtual Task<> Prepare(Ref<GameStateController> gameStateController) = 0;
	virtual void Start() = 0;
	// If enabled, captures have no time limit.
	virtual void SwitchInfiniteCaptureTime(bool enable) = 0;
	virtual bool hasInfiniteCaptureTime() const = 0;
	// Returns true if the boss fight starts immediately.
	virtual bool TriggerBossFight() = 0;
	// Lets the wild critter go.
	virtual void SkipCapture() = 0;
	// Plays the animation of a successful capture, then continues.
	virtual Task<> TriggerCapture(CancellationToken cancellation) = 0;
	// Raised for every fighter that appears in the scene, of both teams. Valid after Prepare.
	virtual IEventBinder<Ref<CharacterWalk>>& onEnemySpawned() = 0;
};

} // namespace critters
