#pragma once

#include "engine/scene/Ref.h"
#include "engine/tasks/Task.h"
#include "game/battle/simulation/IGameplaySimulationHandler.h"

// The clock of the battle. Gameplay time runs at a whole multiple of frame time, the game speed. The battle scene runs
// one step per frame, in which every registered handler advances by the step time. Handlers are visited in the order
// of their registration, so that one seed always gives the same fight.
class GameplaySimulator {
public:
	// Both count from the next step on. Whoever does both between two steps is left out.
	static void RegisterSimulationHandler(Ref<IGameplaySimulationHandler> handler);
	static void UnregisterSimulationHandler(Ref<IGameplaySimulationHandler> handler);
	static void TickSimulation();

	// Below 1, gameplay time stands still.
	static int speed();
	static void SetSpeed(int speed);
	// The gameplay seconds of the present frame.
	static float tickDeltaTime();
	// How long so many gameplay seconds take in frame time: for tweens and delayed destruction.
	static float ToGameplayTime(float time);
	// Waits in gameplay time. The frame of the call counts.
	static Task<> GameplayDelay(float seconds, CancellationToken token = {});

	// Ends a battle scene: destroys all that is still registered and returns to normal speed.
	static void Dispose();
};
