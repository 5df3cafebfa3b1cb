/*
 * Connects the view with the animation clip: the view starts or skips the clip, and the clip's
 * operations play ticks and particles and finally report the end to the view. Skipping does not
 * end the roulette directly; it speeds up the clip, so the details still appear through
 * OnMotionEnd.
 */
#include "game/skills/screens/unlock/SkillUnlockPopupMotionHandler.h"

#include "game/events/SoundEvents.h"
#include "game/skills/screens/unlock/SkillRoulettePiece.h"
#include "game/skills/screens/unlock/SkillUnlockPopupView.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ParticleSystem.h"

namespace critters {

namespace {
constexpr double SkipRate = 100;
}

void SkillUnlockPopupMotionHandler::List(Members& m) {
	m("animator", animator)("hitParticles", hitParticles)("otherParticles", otherParticles);
	m("view", view)("mainSlotPiece", mainSlotPiece);
}

void SkillUnlockPopupMotionHandler::ListOperations(Operations& operations) {
	operations("PlayTick", this, &SkillUnlockPopupMotionHandler::PlayTick);
	operations("PlayHitParticles", this, &SkillUnlockPopupMotionHandler::PlayHitParticles);
	operations("OnMotionEnd", this, &SkillUnlockPopupMotionHandler::OnMotionEnd);
}

void SkillUnlockPopupMotionHandler::StartMotion() {
	animator->SetEnabled(true);
	animator->SetTrigger("Start");
}

void SkillUnlockPopupMotionHandler::SkipMotion() {
	// From here on, ticks and hits that the clip still asks for are ignored.
	skipped = true;
	// Set at once, because at 100 times the speed a piece can jump past the moment at which it
	// would change its icon.
	mainSlotPiece->ForceSprite();
	for (const auto& particles : hitParticles) particles->object().SetActive(false);
	SwitchMany(otherParticles, false);
	animator->SetRate(SkipRate);
}

void SkillUnlockPopupMotionHandler::PlayTick() {
	if (!skipped) PlayUISoundEvent::Trigger(UiSound::Click);
}

void SkillUnlockPopupMotionHandler::PlayHitParticles() {
	if (skipped) return;
	for (const auto& particles : hitParticles) particles->Emit(1);
}

void SkillUnlockPopupMotionHandler::OnMotionEnd() {
	// Also needed without a skip, so that the skill's icon is shown whatever the main piece drew
	// last.
	mainSlotPiece->ForceSprite();
	PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
	view->OnRouletteFinished();
}

} // namespace critters
