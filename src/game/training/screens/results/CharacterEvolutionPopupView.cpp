/*
 * Fills the rank-up popup and runs its animation in two stages. Setup supplies the images and
 * numbers, and PlayAnimation then plays the evolution clip, if it gets a baby's image, and bounces
 * in the rows. The enabled flag of the animator links the stages: StartEvolution sets it, and
 * OnAnimationEnd, which is registered as an operation and also called by SkipAnimation, clears it
 * and so lets the waiting coroutine go on. The tween of the rows is kept in a member so that
 * skipping and destruction can reach it.
 */
#include "game/training/screens/results/CharacterEvolutionPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/critters/screens/presenter/RarityParticles.h"
#include "game/events/SoundEvents.h"
#include "game/rules/Rarity.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

void CharacterEvolutionPopupView::Comparison::List(Members& m) { m("former", former)("reached", reached); }

void CharacterEvolutionPopupView::Comparison::Show(std::int32_t formerValue, std::int32_t reachedValue) const {
	former->SetText(ToGroupedString(formerValue));
	reached->SetText(ToGroupedString(reachedValue));
}

void CharacterEvolutionPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("characterInformationView", characterInformationView)("animatedCharacterImage", animatedCharacterImage);
	m("babyCharacterImage", babyCharacterImage)("babyCharacterImageFX", babyCharacterImageFX);
	m("characterImage", characterImage)("characterImageFX", characterImageFX);
	m("maxLevel", maxLevel)("power", power)("hp", hp)("attack", attack)("defense", defense);
	m("tapToContinueButton", tapToContinueButton)("animator", animator)("motionTargets", motionTargets);
	m("particles", particles)("evolutionSound", evolutionSound);
	bounceIn.List(m);
}

void CharacterEvolutionPopupView::ListOperations(Operations& operations) {
	// Whatever triggers these operations knows them by these strings, so a method may be renamed
	// freely, but its string may not.
	operations("PlayEvolutionSound", this, &CharacterEvolutionPopupView::PlayEvolutionSound);
	operations("OnAnimationEnd", this, &CharacterEvolutionPopupView::OnAnimationEnd);
}

void CharacterEvolutionPopupView::OnDestroyed() {
	BaseAnimatedPopupView::OnDestroyed();
	// The rows scale objects of this view, so their tween must not outlive it.
	sequence.Kill();
}

void CharacterEvolutionPopupView::Setup(
	const std::shared_ptr<NewCharacterHandler>& critter, const RankValues& former, const RankValues& reached) {
	characterInformationView->SetCharacter(*critter);
	for (const auto& image : {characterImage, characterImageFX, animatedCharacterImage}) image->SetProvider(critter);
	for (const auto& glow : {characterImageFX, babyCharacterImageFX}) glow->SetTint(ToLightColor(critter->rarity()));
	for (const auto& system : particles) ApplyRarity(*system, critter->rarity());
	// The images of the clip stay hidden unless StartEvolution shows them.
	ShowEvolutionImages(false);
	// Maximum levels count from 0, so 9 and 19 are shown as 10 and 20. The other values are shown
	// unchanged.
	maxLevel.Show(former.maxLevel + 1, reached.maxLevel + 1);
	power.Show(former.power, reached.power);
	hp.Show(former.hp, reached.hp);
	attack.Show(former.attack, reached.attack);
	defense.Show(former.defense, reached.defense);
}

Task<> CharacterEvolutionPopupView::PlayAnimation(
	std::shared_ptr<IAsyncSpriteProvider> babyCharacterProvider, CancellationToken cancellation) {
	// The rows must be hidden now, because bounceIn.Add hides them only after the clip.
	BounceIn::Hide(motionTargets);
	const bool playEvolution = babyCharacterProvider != nullptr;
	// Just one of the two adult images is active: the one that the clip reveals, or the one used
	// without a clip.
	characterImage->object().SetActive(playEvolution);
	animatedCharacterImage->object().SetActive(!playEvolution);
	if (playEvolution) {
		StartEvolution(babyCharacterProvider);
		// Waits until OnAnimationEnd has disabled the animator. An empty animator reference ends
		// the wait too.
		co_await WaitUntil([this] { return !animator || !animator->enabled(); }, cancellation);
		// The view may have been destroyed during the wait, and the steps below use its members.
		if (!exists()) co_return;
	}
	PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
	Sequence rows;
	bounceIn.Add(rows, motionTargets);
	sequence = rows;
	co_await sequence.Wait(cancellation);
}

void CharacterEvolutionPopupView::StartEvolution(const std::shared_ptr<IAsyncSpriteProvider>& babyCharacterProvider) {
	ShowEvolutionImages(true);
	babyCharacterImage->SetProvider(babyCharacterProvider);
	babyCharacterImageFX->SetProvider(babyCharacterProvider);
	characterImage->object().transform().SetScale(0);
	// Must happen before PlayAnimation starts to wait, or the wait would end at once and the rows
	// would appear over the clip.
	animator->SetEnabled(true);
	animator->Play("evolution");
	for (const auto& system : particles) system->Play();
}

void CharacterEvolutionPopupView::PlayEvolutionSound() {
	if (audio->view) audio->view->PlayUIEffect(evolutionSound.Load());
}

void CharacterEvolutionPopupView::OnAnimationEnd() {
	animator->SetEnabled(false);
	ShowEvolutionImages(false);
	// StartEvolution has set this scale to 0, and a skipped clip may not have brought it back up.
	characterImage->object().transform().SetScale(1);
}

bool CharacterEvolutionPopupView::SkipAnimation() {
	// Read before OnAnimationEnd clears the flag. During the clip the result is false, and the
	// rows follow once the wait in PlayAnimation ends. On the next call the flag is off, so
	// Complete finishes the rows and the result is true.
	const bool completed = !animator->enabled();
	OnAnimationEnd();
	for (const auto& system : particles) {
		// Looping effects go on behind the rows.
		if (!system->loops) system->Stop(true);
	}
	sequence.Complete();
	return completed;
}

void CharacterEvolutionPopupView::ShowEvolutionImages(bool shown) {
	for (const auto& image : {babyCharacterImage, babyCharacterImageFX, characterImageFX})
		image->object().SetActive(shown);
}

} // namespace critters
