#pragma once

#include "engine/motion/Operations.h"
#include "engine/picture/Image.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/skills/screens/unlock/RouletteIcons.h"

#include <deque>

class Animator;
class ParticleSystem;

// The drum that spins inside the skills tab while a skill is bought, and stops on that skill. A clip turns it; this
// fades the icons that turn away and exchanges them while they cannot be seen.
class SkillRouletteMotionView final : public Component, public IOperations {
public:
	// Shows itself, and hides again once the drum stands still. Cancelled, it stays shown.
	Task<> PlayMotion(Color particlesColor, std::shared_ptr<IAsyncSpriteProvider> finalSprite,
		RouletteIcons::Providers randomSprites, CancellationToken cancellation);

	void List(Members& m) override;
	void ListOperations(Operations& operations) override;
	void OnLateUpdate() override;

private:
	void ShowNextSprite(Image& slot);
	void OnFinalSlotPrepare();
	void PlayParticles();
	void FinishMotion() { animating = false; }

	std::vector<Ref<Image>> slotImages; // the first stops in front
	Ref<Object> hidePivot;
	Ref<Animator> animator;
	Ref<ParticleSystem> activateEffect;
	Ref<ParticleSystem> shineEffect;

	bool animating = false;
	bool showingFinalSlot = false;
	std::shared_ptr<IAsyncSpriteProvider> finalSprite;
	std::deque<Sprite> randomSpriteQueue;
};
