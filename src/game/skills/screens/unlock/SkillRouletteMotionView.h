#pragma once

#include "game/skills/screens/unlock/RouletteIcons.h"
#include "velmora/engine/motion/Operations.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

#include <deque>

namespace velmora {
class Animator;
class ParticleSystem;
} // namespace velmora

namespace critters {

// The roulette in the skills tab, which spins during a purchase and stops at the new skill. An animation clip rotates
// it; this component fades out the icons that turn away, and replaces them while they are invisible. Off as shipped.
class SkillRouletteMotionView final : public Component, public IOperations {
public:
	// Shows the roulette, and hides it when it has stopped. It stays visible if the task is cancelled.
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

	std::vector<Ref<Image>> slotImages; // the first one stops in front
	Ref<Object> hidePivot;
	Ref<Animator> animator;
	Ref<ParticleSystem> activateEffect;
	Ref<ParticleSystem> shineEffect;

	bool animating = false;
	bool showingFinalSlot = false;
	std::shared_ptr<IAsyncSpriteProvider> finalSprite;
	std::deque<Sprite> randomSpriteQueue;
};

} // namespace critters
