#pragma once

namespace critters {

// An object that is updated with the battle's clock: a fighter or a projectile.
class IGameplaySimulationHandler {
public:
	virtual ~IGameplaySimulationHandler() = default;
	// One step, with the duration GameplaySimulator::tickDeltaTime().
	virtual void Simulate() = 0;
	virtual void TriggerDestroy() = 0;
	virtual void SetSimulationSpeed(int speed) = 0;
};

} // namespace critters
