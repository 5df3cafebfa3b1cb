#pragma once

#include "engine/scene/Component.h"
#include "game/battle/simulation/IGameplaySimulationHandler.h"
#include "game/skills/CharacterSkillInformation.h"

class CharacterWalk;

ENUM(Trajectory, Linear, Parabolic);

// What a ranged skill throws. It follows its target, straight or in an arc, and runs the skill's hit when it arrives.
// When the target is destroyed on the way, it vanishes.
class Projectile : public Component, public IGameplaySimulationHandler {
public:
	struct Flight {
		std::string skillId = {};
		float speed = 10; // world units in a gameplay second
		Trajectory trajectory{};
		Ref<CharacterWalk> target = {};
		VFXAnchor hitVFXAnchor = VFXAnchor::TargetCenter;
		Vector3 hitVFXOffset = {};
		Ref<CharacterWalk> reflectedTarget = {}; // to whom it turns from the target, instead of hitting
		std::function<void()> hitCallback = {};
	};

	// Mirrors it while it flies straight to the left.
	bool shouldFlipWhenEnemy = false;

	// It starts from where it stands now.
	void Setup(Flight flight);

	void Simulate() override;
	void TriggerDestroy() override;
	void SetSimulationSpeed(int) override {}
	void List(Members& m) override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	// Both say whether it has arrived.
	bool FlyStraight(const Vector3& aim, float reach);
	bool FlyInArc(const Vector3& aim, float reach);
	void Arrive();

	Flight flight;
	bool hasSetup = false;
	Vector3 origin;
	Vector3 originalScale;
};
