// The ways in which a fighter leaves the battle scene.

#include "game/battle/feedback/HealthBar.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/DestroyWhenCompleted.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/events/QuestEvents.h"
#include "game/events/SoundEvents.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/Figure.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"

namespace critters {

namespace {

// In gameplay seconds.
constexpr float KnockedOutSeconds = 1.4f;
constexpr float FleeSeconds = 2;
constexpr float VanishSeconds = 0.15f;
constexpr float StepAsideSeconds = 1;
// In frame time.
constexpr double SpinAwaySeconds = 1;
constexpr double DustDelay = 0.1;
constexpr double DismissSeconds = 4;

constexpr float FleeDistance = 4;
constexpr float SpinAwayDistance = 5;
constexpr float SpinAwayDegrees = -1800;
constexpr float StepAsideDistance = 1.5f;

} // namespace

void CharacterWalk::Die() {
	// Set before the events are raised: passive skills that react to them could otherwise kill the fighter again.
	if (std::exchange(dead_, true)) return;
	ResetTemporaryStats();
	if (allyPack) allyPack->onCharacterDefeated.Set(this);
	movement_.SetWalking(false);
	animator->SetBool(FighterAnimation::Enraged, false);
	if (capturable()) {
		animator->Play(FighterAnimation::Idle);
	} else {
		// The critter may be revived in a new body while this one is still visible, and its bar would fill again.
		HideHealthBar();
		characterBodySpriteRenderer->SetLook(Look::Normal);
		characterBodySpriteRenderer->SetFrowns(false);
		animator->SetBool(FighterAnimation::Dead, true);
		object().DestroyAfter(GameplaySimulator::ToGameplayTime(KnockedOutSeconds));
	}
	if (boss()) PlayGameplaySoundEvent::Trigger(GameplaySound::BossDown);
	if (!ally()) QuestEvents::TriggerEnemyDefeated();
}

void CharacterWalk::FleeAndDie() {
	if (std::exchange(skipped, true)) return;
	gameState = GameState::Walking;
	const float away = ally() ? -1 : 1;
	ResetTemporaryStats();
	HideHealthBar();
	RefreshSize();
	movement_.Face(away);
	PlayAnimation(FighterAnimation::Flee);
	object().SetParent(nullptr);
	const float goal = position().x + away * FleeDistance;
	VanishAfter(MoveWorldTo(object(), Axis::X, goal, GameplaySimulator::ToGameplayTime(FleeSeconds)));
}

void CharacterWalk::KnockOutAndDie() {
	if (std::exchange(skipped, true)) return;
	ResetTemporaryStats();
	fleeSequence.Kill();
	const Vector3 goal = position() + Vector3{ally() ? -SpinAwayDistance : SpinAwayDistance, SpinAwayDistance};
	VanishAfter(Sequence()
			.Append(MoveWorldTo(object(), goal, SpinAwaySeconds).SetEasing(Easing::Linear))
			.Join(TurnTo(object(), {0, 0, SpinAwayDegrees}, SpinAwaySeconds, Turn::Full)));
}

void CharacterWalk::VanishAfter(Tween motion) {
	fleeSequence = motion.WhenCompleted([self = Ref<CharacterWalk>(this)] {
		if (!self) return;
		self->DamageVfx();
		self->object().DestroyAfter(GameplaySimulator::ToGameplayTime(VanishSeconds));
	});
}

void CharacterWalk::Dismiss(float delay) {
	// The object stays active, since the health bar must notice its destruction to return to the pool.
	HideHealthBar();
	ResetTemporaryStats();
	dead_ = true;
	characterState_ = CharacterState::Dismissed;
	animator->Play(FighterAnimation::Dismiss);
	Sequence().AppendPause(delay + DustDelay).AppendCallback([dust = dismissVFX] {
		if (dust) dust->Play();
	});
	RefreshSize();
	object().DestroyAfter(delay + DismissSeconds);
}

void CharacterWalk::StepAside() {
	dead_ = true;
	HideHealthBar();
	movement_.SetWalking(true);
	movement_.Face(-1);
	const Vector3 spot = object().parent()->transform().worldPosition();
	const Vector3 goal{spot.x - StepAsideDistance, position().y, position().z};
	DestroyWhenCompleted(MoveWorldTo(object(), goal, GameplaySimulator::ToGameplayTime(StepAsideSeconds)), object());
}

} // namespace critters
