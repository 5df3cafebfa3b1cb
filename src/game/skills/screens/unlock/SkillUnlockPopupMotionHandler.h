#pragma once

#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Animator;
class ParticleSystem;
} // namespace velmora

namespace critters {

class SkillRoulettePiece;
class SkillUnlockPopupView;

// Starts and skips the roulette of SkillUnlockPopupView, and handles the events of its animation clip.
class SkillUnlockPopupMotionHandler final : public Component, public IOperations {
public:
	void StartMotion();
	// Fast-forwards the clip without its effects.
	void SkipMotion();

	void List(Members& m) override;
	void ListOperations(Operations& operations) override;

private:
	void PlayTick();
	void PlayHitParticles();
	void OnMotionEnd();

	Ref<Animator> animator;
	std::vector<Ref<ParticleSystem>> hitParticles;
	std::vector<Ref<Object>> otherParticles;
	Ref<SkillUnlockPopupView> view;
	Ref<SkillRoulettePiece> mainSlotPiece;
	bool skipped = false;
};

} // namespace critters
