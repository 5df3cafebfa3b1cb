#pragma once

#include "game/battle/simulation/IGameplaySimulationHandler.h"
#include "game/skills/CharacterSkillInformation.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

class CharacterWalk;

ENUM(Trajectory, Linear, Parabolic);

// The projectile of a ranged skill. It follows its target, straight or in an arc, and calls hitCallback when it
// arrives. It disappears if the target is destroyed.
class Projectile : public Component, public IGameplaySimulationHandler {
public:
	struct Flight {
		std::string skillId = {};
		float speed = 10; // in world units per gameplay second
		Trajectory trajectory{};
		Ref<CharacterWalk> target = {};
		VFXAnchor hitVFXAnchor = VFXAnchor::TargetCenter;
		Vector3 hitVFXOffset = {};
		Ref<CharacterWalk> reflectedTarget = {}; // if set, it flies on to this fighter instead of hitting
		std::function<void()> hitCallback = {};
	};

	// If true, the picture is mirrored during a straight flight to the left.
	bool shouldFlipWhenEnemy = false;

	// Starts the flight at the present position.
	void Setup(Flight flight);

	void Simulate() override;
	void TriggerDestroy() override;
	void SetSimulationSpeed(int) override {}
	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	// Both return true when the projectile has arrived.
	bool FlyStraight(const Vector3& aim, float reach);
	bool FlyInArc(const Vector3& aim, float reach);
	void Arrive();

	Flight flight;
	bool hasSetup = false;
	Vector3 origin;
	Vector3 originalScale;
};

} // namespace critters
