#pragma once

// Something that moves with the battle's clock: a fighter or a projectile.
class IGameplaySimulationHandler {
public:
	virtual ~IGameplaySimulationHandler() = default;
	// One step, as long as GameplaySimulator::tickDeltaTime says.
	virtual void Simulate() = 0;
	virtual void TriggerDestroy() = 0;
	virtual void SetSimulationSpeed(int speed) = 0;
};
