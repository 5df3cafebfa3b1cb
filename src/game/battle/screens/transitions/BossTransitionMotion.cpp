/*
 * Builds the whole boss intro as one sequence, from inserts at absolute times and a closing pause.
 * PlayMotion resets the object, starts the sequence and returns it; a detached task then waits for
 * its completion and turns it backwards. Arriving back at the start kills the sequence and hides
 * the object. Skip takes a shorter way to the same end state, and motionSequence tells it whether
 * there is anything to undo.
 */
#include "game/battle/screens/transitions/BossTransitionMotion.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

constexpr double EmblemLead = 0.155; // how long before the panels meet it starts to grow
constexpr double LeaderLag = 0.02;   // delay after the panels have met
constexpr double BossFadeDelay = 0.05;
constexpr double HoldTime = 0.25;

// The goal is a marker whose position is read once, when the tween is built.
Tween Slide(Rectangle& piece, const Rectangle& goal, double seconds, Easing easing) {
	return MoveAnchoredTo(piece, goal.anchoredPosition(), seconds).SetEasing(easing);
}

// Not done in the completion callback, since others who wait for the tween would miss its completion.
Task<> TurnAtTheEnd(Tween motion) {
	// Killing the motion ends this wait with Cancelled, so a skipped motion is not turned around.
	co_await motion.Wait();
	motion.PlayBackwards();
}

} // namespace

void BossTransitionMotion::List(Members& m) {
	m("rightViewSide", rightViewSide)("leftViewSide", leftViewSide);
	m("rightFinalAnchorPoint", rightFinalAnchorPoint)("leftFinalAnchorPoint", leftFinalAnchorPoint);
	m("vsLogo", vsLogo)("impactSprite", impactSprite)("particles", particles);
	m("lightningMask", lightningMask)("lightningSpriteFullSize", lightningSpriteFullSize);
	m("character", character)("characterCanvasGroup", characterCanvasGroup);
	m("boss", boss)("enemyCanvasGroup", enemyCanvasGroup);
	m("characterFinalAnchorPoint", characterFinalAnchorPoint)("enemyFinalAnchorPoint", enemyFinalAnchorPoint);
	m("anchorMoveDuration", anchorMoveDuration)("vsDuration", vsDuration);
	m("characterPresentationDuration", characterPresentationDuration);
	m("anchorMoveEase", anchorMoveEase)("vsScaleEase", vsScaleEase)("vsFadeEase", vsFadeEase);
	m("vsLightingGrowEase", vsLightingGrowEase);
	m("characterMoveEase", characterMoveEase)("characterFadeEase", characterFadeEase);
}

Tween BossTransitionMotion::PlayMotion() {
	// A motion still running is rewound first, so that the new one starts from the template's
	// state and not from halfway.
	Skip();
	object().SetActive(true);
	particles->Play();

	Sequence sequence;
	AddSidePanels(sequence);
	AddVersusBurst(sequence);
	AddPortraits(sequence);
	// With the default durations the last insert ends at 0.5 + 0.02 + 0.3 = 0.82 seconds, so the
	// pause lasts until 1.07. The tween has to outlive its completion, because it is still to be
	// played backwards.
	sequence.AppendPause(HoldTime).Keep();
	TurnAtTheEnd(sequence).Forget();
	// The callback can outlive the component, hence the Ref that is checked before use.
	sequence.WhenRewound([self = Ref<BossTransitionMotion>(this)] {
		if (!self) return;
		self->motionSequence.Kill();
		self->object().SetActive(false);
	});
	return motionSequence = sequence;
}

void BossTransitionMotion::AddSidePanels(Sequence& sequence) const {
	sequence.Insert(0, Slide(*rightViewSide, *rightFinalAnchorPoint, anchorMoveDuration, anchorMoveEase));
	sequence.Insert(0, Slide(*leftViewSide, *leftFinalAnchorPoint, anchorMoveDuration, anchorMoveEase));
}

void BossTransitionMotion::AddVersusBurst(Sequence& sequence) const {
	// By default the emblem grows from 0.5 - 0.155 = 0.345 seconds, shortly before the panels
	// stop. Its fade below starts at 0 and takes twice as long as the growth.
	sequence.Insert(anchorMoveDuration - EmblemLead, ScaleTo(vsLogo->object(), 1, vsDuration).SetEasing(vsScaleEase));
	sequence.Insert(0, FadeTo(*vsLogo, 1, 2 * vsDuration).SetEasing(vsFadeEase));
	sequence.Insert(
		0, SizeTo(*lightningMask, lightningSpriteFullSize->size(), vsDuration).SetEasing(vsLightingGrowEase));
	sequence.Insert(0, FadeTo(*impactSprite, 1, vsDuration).SetEasing(vsFadeEase));
	sequence.Insert(0, ScaleTo(impactSprite->object(), 1, vsDuration).SetEasing(vsScaleEase));
}

void BossTransitionMotion::AddPortraits(Sequence& sequence) const {
	const double seconds = characterPresentationDuration;
	// The leader's fade waits for the panels, while the boss starts to appear after 0.05 seconds.
	// Both portraits slide from the beginning.
	sequence.Insert(
		anchorMoveDuration + LeaderLag, FadeTo(*characterCanvasGroup, 1, seconds).SetEasing(characterFadeEase));
	sequence.Insert(0, Slide(*character, *characterFinalAnchorPoint, seconds, characterMoveEase));
	sequence.Insert(BossFadeDelay, FadeTo(*enemyCanvasGroup, 1, seconds).SetEasing(characterFadeEase));
	sequence.Insert(0, Slide(*boss, *enemyFinalAnchorPoint, seconds, characterMoveEase));
}

void BossTransitionMotion::Skip() {
	// Without a live motion the object is left as it is, so calling this again does no harm.
	if (!motionSequence.isActive()) return;
	// Has to come before the kill, since it is the tween that brings the animated values back to
	// their start.
	motionSequence.Rewind();
	object().SetActive(false);
	motionSequence.Kill();
}

} // namespace critters
