#pragma once

#include "game/battle/simulation/IGameplaySimulationHandler.h"
#include "velmora/engine/scene/Ref.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The clock and update loop of battles. Gameplay time is frame time multiplied by the game speed, an integer. The
// battle scene runs one step per frame, in which every registered handler is updated in the order of registration, so
// that battles are reproducible.
class GameplaySimulator {
public:
	// Both take effect with the next step. A handler that is registered and unregistered between two steps is never
	// called.
	static void RegisterSimulationHandler(Ref<IGameplaySimulationHandler> handler);
	static void UnregisterSimulationHandler(Ref<IGameplaySimulationHandler> handler);
	static void TickSimulation();

	// Values below 1 pause the battle.
	static int speed();
	static void SetSpeed(int speed);
	// The duration of the present step, in gameplay seconds.
	static float tickDeltaTime();
	// Converts gameplay seconds into seconds of frame time, for tweens and delayed destruction.
	static float ToGameplayTime(float time);
	// Waits for a time in gameplay seconds. The present frame counts.
	static Task<> GameplayDelay(float seconds, CancellationToken token = {});

	// Call at the end of a battle scene. Destroys all handlers that are still registered and resets the speed.
	static void Dispose();
};

} // namespace critters
