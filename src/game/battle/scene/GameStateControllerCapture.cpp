// The part of the battle scene for captures: the fight of the leader alone, the capture animation, and the wild
// critter's escape.

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/SoundEvents.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr int FrontSpot = CharacterPack::PackOrder.front();

constexpr float EffectScalePerHeight = 1.3f;
constexpr float MinEffectScale = 0.8f;

// In gameplay seconds.
constexpr float ReturnSeconds = 1;
constexpr float BellSeconds = 1.4f;
// In frame time.
constexpr double ShrinkSeconds = 0.3;
constexpr double CelebrationSeconds = 3;
constexpr double AfterglowSeconds = 2;

CharacterWalk* LivingLeader(const CharacterPack& pack) {
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		if (IsAlive(pack.InSlot(slot))) return pack.InSlot(slot);
	}
	return nullptr;
}

} // namespace

void GameStateController::EnterCaptureMode() {
	inCaptureMode_ = true;
	CharacterWalk* leader = LivingLeader(*allyPack);
	for (const Ref<CharacterWalk>& fighter : allyPack->NonNullCharacters()) {
		if (fighter.get() != leader && !fighter->dead()) fighter->StepAside();
	}
	allyPack->ClearPackSpots();
	if (leader) allyPack->SetCharacterToSpot(*leader, FrontSpot, false);
}

void GameStateController::ExitCaptureMode() {
	// If the gameplay was restarted meanwhile, the party is already complete.
	if (!std::exchange(inCaptureMode_, false)) return;
	CharacterWalk* leader = LivingLeader(*allyPack);
	allyPack->ClearPackSpots();
	NoteParty();
	// The leader and the wild critter can beat each other. Without this, nobody would be left for the next battle.
	if (std::ranges::all_of(allyCharacters, [](const Critter& member) { return member->currentHp().value() <= 0; }))
		RestoreParty();
	for (int slot = 0; slot < CharacterPack::SpotCount; ++slot) {
		const Critter& member = placedParty[slot];
		if (!member || member->currentHp().value() <= 0) continue;
		if (leader && leader->characterHandler() == member) {
			allyPack->SetCharacterToSpot(*std::exchange(leader, nullptr), CharacterPack::PackOrder[slot], false);
			continue;
		}
		Object& returning = InstantiateAlly(member, slot)->object();
		returning.transform().SetPosition(EntryOffset);
		MoveTo(returning, Vector3(), GameplaySimulator::ToGameplayTime(ReturnSeconds));
	}
	// The leader was removed from the party meanwhile.
	if (leader) leader->Dismiss(0);
}

Task<> GameStateController::CaptureCritterMotion(CancellationToken cancellation) {
	return Until(PlayCapture(), std::move(cancellation));
}

Task<> GameStateController::PlayCapture() {
	const Ref<CharacterWalk> target = enemyPack_ ? enemyPack_->GetLeadingCharacter() : nullptr;
	if (!target) co_return;
	const double bellSeconds = GameplaySimulator::ToGameplayTime(BellSeconds);
	Object& effect = ballAnimationTemplate.Instantiate(&scenarioScrollView->scenarioInstance()->object());
	effect.transform().SetWorldPosition(target->centerPosition());
	effect.transform().SetScale(std::max(target->bodyHeight() * EffectScalePerHeight, MinEffectScale));
	for (ParticleSystem* particles : effect.FindAllInChildren<ParticleSystem>())
		particles->rate = GameplaySimulator::speed();
	effect.DestroyAfter(bellSeconds + ShrinkSeconds + CelebrationSeconds + AfterglowSeconds);
	target->ResetTemporaryStats();
	PlayGameplaySoundEvent::Trigger(GameplaySound::Bell);

	const CancellationToken destroyed = destroyTokenSource.token();
	co_await Delay(bellSeconds, destroyed);
	if (target) target->animator->Play(FighterAnimation::Catch);
	PlayGameplaySoundEvent::Trigger(GameplaySound::Caught);
	co_await Delay(ShrinkSeconds, destroyed);
	if (target) target->TriggerDestroy();
	if (CharacterWalk* leader = LivingLeader(*allyPack)) leader->PlayAnimation(FighterAnimation::LevelUp);
	co_await Delay(CelebrationSeconds, destroyed);
}

void GameStateController::CaptureTimeout() {
	if (!enemyPack_) return;
	PlayGameplaySoundEvent::Trigger(GameplaySound::Escaped);
	for (const Ref<CharacterWalk>& fighter : enemyPack_->NonNullCharacters()) {
		fighter->MarkAlive();
		fighter->FleeAndDie();
	}
}

void GameStateController::SkipCapture() {
	if (!enemyPack_) return;
	PlayGameplaySoundEvent::Trigger(GameplaySound::Escaped);
	for (const Ref<CharacterWalk>& fighter : enemyPack_->NonNullCharacters()) {
		fighter->Disable();
		fighter->MarkAlive();
		fighter->KnockOutAndDie();
	}
}

} // namespace critters
