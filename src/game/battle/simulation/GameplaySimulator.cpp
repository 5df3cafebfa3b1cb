/*
 * Keeps the game speed and the list of handlers in static state and drives the handlers one step
 * at a time. Registering and unregistering only fill two queues, which are merged at the start of
 * a step and of Dispose. A handler can therefore register or unregister others while it is being
 * simulated, without changing the list under the loop.
 */
#include "game/battle/simulation/GameplaySimulator.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"

#include <algorithm>

namespace critters {

namespace {

using Handlers = std::vector<Ref<IGameplaySimulationHandler>>;

// Static state, which outlives scenes and restarts. GameplaySimulator::Dispose resets it at the end of each battle
// scene.
int gameSpeed = 1;
Handlers simulationHandlers;
Handlers simulationHandlersToAdd;
Handlers simulationHandlersToRemove;

bool Holds(const Handlers& handlers, const Ref<IGameplaySimulationHandler>& handler) {
	return std::ranges::find(handlers, handler) != handlers.end();
}

// Additions go first, so that a handler queued in both lists is taken out again before it is
// called. References to handlers that no longer exist are dropped as well.
void ApplyPendingChanges() {
	for (const auto& handler : simulationHandlersToAdd) {
		if (!Holds(simulationHandlers, handler)) simulationHandlers.push_back(handler);
	}
	std::erase_if(
		simulationHandlers, [](const auto& handler) { return !handler || Holds(simulationHandlersToRemove, handler); });
	simulationHandlersToAdd.clear();
	simulationHandlersToRemove.clear();
}

} // namespace

void GameplaySimulator::RegisterSimulationHandler(Ref<IGameplaySimulationHandler> handler) {
	simulationHandlersToAdd.push_back(handler);
}

void GameplaySimulator::UnregisterSimulationHandler(Ref<IGameplaySimulationHandler> handler) {
	if (handler) simulationHandlersToRemove.push_back(handler);
}

void GameplaySimulator::TickSimulation() {
	ApplyPendingChanges();
	// An earlier handler in the same step may have destroyed this one, hence the test.
	for (const auto& handler : simulationHandlers) {
		if (handler) handler->Simulate();
	}
}

int GameplaySimulator::speed() { return gameSpeed; }

void GameplaySimulator::SetSpeed(int speed) {
	gameSpeed = speed;
	for (const auto& handler : simulationHandlers) {
		if (handler) handler->SetSimulationSpeed(speed);
	}
}

float GameplaySimulator::tickDeltaTime() {
	// A frame of 0.02 s at speed 3 gives 0.06.
	return gameSpeed < 1 ? 0 : static_cast<float>(Clock().frameTime) * static_cast<float>(gameSpeed);
}

// At speed 2, one gameplay second becomes 0.5. The lower bound of 1 avoids a division by zero
// during a pause.
float GameplaySimulator::ToGameplayTime(float time) { return time / static_cast<float>(std::max(gameSpeed, 1)); }

Task<> GameplaySimulator::GameplayDelay(float seconds, CancellationToken token) {
	// Time is added before the wait, which makes the present frame count. During a pause nothing
	// is added, so the wait lasts until the speed rises or the token is cancelled.
	for (float elapsed = 0; elapsed < seconds;) {
		token.ThrowIfCancelled();
		elapsed += tickDeltaTime();
		co_await NextFrame(token);
	}
}

void GameplaySimulator::Dispose() {
	ApplyPendingChanges();
	// The list is emptied before the loop, so nothing that the handlers do while being destroyed
	// can change what is iterated.
	for (const auto& handler : std::exchange(simulationHandlers, {})) {
		if (handler) handler->TriggerDestroy();
	}
	gameSpeed = 1;
}

} // namespace critters
