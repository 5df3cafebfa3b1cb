/*
 * Presents a critter by playing a hatching animation and then letting the remaining elements pop
 * up. They start at scale 0; SetCharacter colours the scene and starts the clip, and
 * HatchCompleted scales them to full size. PlayHatchSound and HatchCompleted are also registered
 * as operations, so they can be called by name.
 */
#include "game/critters/screens/presenter/CharacterPresenterView.h"

#include "game/breeding/screens/Egg.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/critters/screens/presenter/RarityParticles.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"

namespace critters {

namespace {
constexpr const char* HatchClip = "Hatch";
// At 0 the ground would have the plain dark colour of the rarity, at 1 it would be Ink.
constexpr double GroundDarkness = 0.15; // how much the rarity's dark colour is darkened further, 0 to 1
} // namespace

void CharacterPresenterView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("critterImage", critterImage)("keepButton", keepButton)("backgroundButton", backgroundButton);
	m("characterSkillButtonGrid", characterSkillButtonGrid)("skillTooltip", skillTooltip);
	m("characterInformationView", characterInformationView)("sky", sky)("ground", ground)("animator", animator);
	m("hatchSound", hatchSound)("motionTargets", motionTargets)("particleSystems", particleSystems);
	m("delayBetweenGroups", delayBetweenGroups)("bounceDuration", bounceDuration);
}

void CharacterPresenterView::ListOperations(Operations& operations) {
	// These strings are the names by which the operations are found, so renaming a method must not
	// change them.
	operations("PlayHatchSound", this, &CharacterPresenterView::PlayHatchSound);
	operations("HatchCompleted", this, &CharacterPresenterView::HatchCompleted);
}

void CharacterPresenterView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// Hides the elements until HatchCompleted scales them up.
	for (const auto& target : motionTargets) target->transform().SetScale(0);
}

void CharacterPresenterView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	// The motion works on objects of this view and must not outlive it.
	bounce.Kill();
}

void CharacterPresenterView::SetCharacter(const NewCharacterHandler& critter) {
	characterInformationView->SetCharacter(critter);
	sky->SetTint(ToColor(critter.rarity()));
	ground->SetTint(LerpValues(ToDarkColor(critter.rarity()), Ink, GroundDarkness));
	for (const auto& particles : particleSystems) ApplyRarity(*particles, critter.rarity());
	for (Egg* piece : object().FindAllInChildren<Egg>(true)) piece->Paint(critter.information());
	// Comes last, so that the egg pieces and particles have their colours before the animation
	// starts.
	animator->Play(HatchClip);
}

void CharacterPresenterView::PlayHatchSound() {
	// Without an audio view the hatching stays silent, and the sound isn't loaded.
	if (audio->view) audio->view->PlayUIEffect(hatchSound.Load());
}

void CharacterPresenterView::HatchCompleted() {
	// Also marks the hatching as finished: SkipHatching tests this flag.
	animator->SetEnabled(false);
	Sequence sequence;
	for (const auto& target : motionTargets)
		sequence.Insert(delayBetweenGroups, ScaleTo(*target, 1, bounceDuration).SetEasing(Easing::OutBack));
	// Kept so that OnDestroyed can stop the motion while it is still running.
	bounce = sequence;
}

void CharacterPresenterView::SkipHatching() {
	// Once HatchCompleted has switched the animator off, a skip does nothing and can't play the
	// clip again.
	if (animator->enabled()) animator->Play(HatchClip, 1);
}

} // namespace critters
