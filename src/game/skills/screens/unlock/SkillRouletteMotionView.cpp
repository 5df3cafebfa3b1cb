/*
 * Runs one spin of the roulette. PlayMotion resets the state, fills the sprite queue and triggers
 * the animator, then waits until the FinishMotion operation clears animating. Meanwhile
 * OnLateUpdate fades the slots by their depth and gives a slot its next sprite when it has just
 * become invisible. OnFinalSlotPrepare puts the skill's icon on the first slot and protects it
 * from further swaps.
 */
#include "game/skills/screens/unlock/SkillRouletteMotionView.h"

#include "game/events/SoundEvents.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/tasks/Waits.h"

#include <algorithm>

namespace critters {

namespace {
constexpr float FadeOutSpeed = 10; // alpha per second
constexpr float FadeInSpeed = 20;
} // namespace

void SkillRouletteMotionView::List(Members& m) {
	m("slotImages", slotImages)("hidePivot", hidePivot)("animator", animator);
	m("activateEffect", activateEffect)("shineEffect", shineEffect);
}

void SkillRouletteMotionView::ListOperations(Operations& operations) {
	operations("OnFinalSlotPrepare", this, &SkillRouletteMotionView::OnFinalSlotPrepare);
	operations("PlayParticles", this, &SkillRouletteMotionView::PlayParticles);
	operations("FinishMotion", this, &SkillRouletteMotionView::FinishMotion);
}

Task<> SkillRouletteMotionView::PlayMotion(Color particlesColor, std::shared_ptr<IAsyncSpriteProvider> skillIcon,
	RouletteIcons::Providers randomSprites, CancellationToken cancellation) {
	object().SetActive(true);
	for (const auto& effect : {activateEffect, shineEffect}) {
		effect->Stop(true);
		effect->tint = particlesColor;
	}
	finalSprite = std::move(skillIcon);
	showingFinalSlot = false;
	animating = true;
	randomSpriteQueue.clear();
	for (const auto& provider : randomSprites) {
		// A provider that has no sprite at this moment is left out for the whole spin.
		if (provider && provider->sprite()) randomSpriteQueue.push_back(provider->sprite());
	}
	for (const auto& slot : slotImages) ShowNextSprite(*slot);

	animator->SetTrigger("Start");
	co_await WaitUntil([this] { return !animating; }, cancellation);
	object().SetActive(false);
}

void SkillRouletteMotionView::ShowNextSprite(Image& slot) {
	if (randomSpriteQueue.empty()) return;
	slot.SetSprite(randomSpriteQueue.front());
	// The sprite just shown goes to the back: A, B, C becomes B, C, A, so the queue never runs
	// out.
	std::ranges::rotate(randomSpriteQueue, randomSpriteQueue.begin() + 1);
}

void SkillRouletteMotionView::OnLateUpdate() {
	if (!animating) return;
	const auto seconds = static_cast<float>(Clock().frameTime);
	for (const auto& slot : slotImages) {
		const bool isBehind = slot->object().transform().worldPosition().z > hidePivot->transform().worldPosition().z;
		const float before = slot->alpha();
		// In a frame of 0.02 seconds a slot behind the pivot loses 0.2 alpha, and one in front
		// gains 0.4.
		slot->SetAlpha(std::clamp(before + (isBehind ? -FadeOutSpeed : FadeInSpeed) * seconds, 0.0f, 1.0f));
		const bool keepsItsSprite = showingFinalSlot && slot == slotImages.front();
		// Only the frame in which alpha reaches 0 counts, so a slot that stays hidden is not
		// changed again and again.
		if (before > 0 && slot->alpha() <= 0 && !keepsItsSprite) ShowNextSprite(*slot);
	}
}

void SkillRouletteMotionView::OnFinalSlotPrepare() {
	showingFinalSlot = true;
	// Without a loaded icon the slot stops with the random sprite it already has.
	if (finalSprite && finalSprite->sprite()) slotImages.front()->SetSprite(finalSprite->sprite());
}

void SkillRouletteMotionView::PlayParticles() {
	activateEffect->Play();
	shineEffect->Play();
	PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
}

} // namespace critters
