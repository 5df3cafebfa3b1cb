/*
 * Turns the use of a skill into steps on a timeline. PerformSkill selects targets or cancels, and
 * PerformSkillAnimation starts the anticipation at once and queues the cast effect and the
 * executions, which Tick advances in gameplay time. Each execution ends in Skill, which builds one
 * SkillHit per target and either lands it directly or hands it to a projectile. The queued steps
 * share one SkillUse, which stays alive as long as one of them holds it.
 */
#include "game/battle/skills/SkillExecution.h"

#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/skills/Projectile.h"
#include "game/battle/skills/SkillEffects.h"
#include "game/battle/skills/SkillHit.h"
#include "game/battle/skills/SkillTargets.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/SoundEvents.h"
#include "game/logging/AppLogger.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/engine/scene/Template.h"

namespace critters {

namespace {

// The time over which all executions of one use are spread.
constexpr float ExecutionSeconds = 0.5f;

// A reflected projectile flies to its target and then back to the caster.
void Launch(const Template& look, const CharacterSkillInformation& skill, CharacterWalk& origin, CharacterWalk& target,
	bool reflected, SkillHit hit) {
	const Vector3 start = SkillEffects::AnchorPosition(&origin, &target, skill.projectileAnchor) +
		skill.ProjectileOffsetPosition(origin.ally());
	Object& copy = look.InstantiateAt(start);
	auto* projectile = copy.Find<Projectile>();
	// A template without a Projectile component still flies, because one is added to the copy.
	if (!projectile) projectile = &copy.Add<Projectile>();
	// The callback owns the hit, which thus outlives the execution that created it and lands only
	// on arrival.
	projectile->Setup({.skillId = skill.id,
		.speed = skill.projectileSpeed,
		.trajectory = skill.projectileHasParabolicTravel() ? Trajectory::Parabolic : Trajectory::Linear,
		.target = &target,
		.hitVFXAnchor = skill.hitVFXAnchor,
		.hitVFXOffset = skill.hitVFXOffset,
		.reflectedTarget = reflected ? &origin : nullptr,
		.hitCallback = [hit = std::move(hit)] { hit.Land(); }});
}

void PlayHitSound(const NewSkillHandler& skill) {
	if (const auto own = skill.hitSound())
		PlaySkillSoundEvent::Trigger(own);
	else
		PlayGameplaySoundEvent::Trigger(GameplaySound::Hit);
}

} // namespace

SkillExecution::SkillExecution(CharacterWalk& origin) : origin(&origin) {}

void SkillExecution::Tick() { delayedCallbackSequences.Execute(GameplaySimulator::tickDeltaTime()); }

void SkillExecution::PerformSkill(SkillUse use) {
	// Once the caster or one of the packs is gone, the use is dropped without a call to
	// cancelCallback.
	if (!origin || !use.allies || !use.opponents) return;
	const Targets targets = GetTargets(use, *origin, use.skill->information().target);
	// The use is moved only in the first branch, so the other can still read its cancelCallback.
	if (!targets.empty() && !origin->dead())
		PerformSkillAnimation(std::make_shared<const SkillUse>(std::move(use)), targets);
	else if (use.cancelCallback)
		use.cancelCallback();
}

// The callbacks capture `this`, which owns their timeline.
void SkillExecution::PerformSkillAnimation(const Use& use, const Targets& targets) {
	const NewSkillHandler& skill = *use->skill;
	const CharacterSkillInformation& information = skill.information();
	// The anchor is the caster's feet, so there is one copy however many targets there are.
	// Passive skills show none.
	if (const auto precast = skill.precast(); precast && !information.isPassive())
		SkillEffects::InstantiateAt(*precast, *origin, targets, {VFXAnchor::CasterFeet});
	PlayAnticipation(skill);
	if (const auto sound = skill.anticipationSound()) PlaySkillSoundEvent::Trigger(sound);

	DelayedCallbackSequence timeline(origin, use->cancelCallback);
	// A step without delay runs within this call and not on a later tick. The reference to the
	// timeline is valid because runAt is last used before the timeline is moved away.
	const auto runAt = [&timeline](float delay, std::function<void()> step) {
		if (delay > 0)
			timeline.ScheduleCallback(delay, std::move(step));
		else
			step();
	};
	// With an anticipation of 0.4 and a cast offset of 0.1, the cast effect appears at 0.4 and the
	// skill takes effect at 0.5. With noDelay these become 0 and 0.1, as the cast offset remains.
	const float castTime = use->noDelay ? 0 : information.anticipationTime;
	runAt(castTime, [this, use, targets] { ShowCast(*use->skill, targets); });
	// Without executions the skill takes effect once, on the targets selected at the start, and
	// multicast does not matter.
	if (information.executionCount > 0)
		ScheduleExecutions(timeline, use, castTime + information.castOffset);
	else
		runAt(castTime + information.castOffset, [this, use, targets] { Skill(use, targets); });
	delayedCallbackSequences.Add(std::move(timeline));
}

void SkillExecution::ScheduleExecutions(DelayedCallbackSequence& timeline, const Use& use, float delay) {
	// Multicast doubles the number but not the total time: 2 executions lie 0.25 s apart, and 4
	// lie 0.125 s apart. Even with a delay of 0 the first is scheduled rather than run here.
	const int count = use->skill->information().executionCount * (use->hasMulticast ? 2 : 1);
	for (int execution = 0; execution < count; ++execution) {
		timeline.ScheduleCallback(delay, [this, use, execution] {
			// The animation for the first execution was already started by PerformSkillAnimation.
			if (execution > 0) PlayAnticipation(*use->skill);
			// Targets are selected again for each execution, since fighters may have died or moved
			// in the meantime.
			Skill(use, GetTargets(*use, *origin, use->skill->information().target));
		});
		delay += ExecutionSeconds / static_cast<float>(count);
	}
}

void SkillExecution::PlayAnticipation(const NewSkillHandler& skill) const {
	const CharacterSkillInformation& information = skill.information();
	// A missing animation is logged as an error except for passive skills, which may go without
	// one.
	if (!information.anticipationAnimation.empty())
		origin->PlayAnimation(information.anticipationAnimation);
	else if (!information.isPassive())
		AppLogger::Error("Skill " + information.id + " does not have an attack animation");
}

void SkillExecution::ShowCast(const NewSkillHandler& skill, const Targets& targets) const {
	const CharacterSkillInformation& information = skill.information();
	if (const auto cast = skill.castVFX()) {
		SkillEffects::InstantiateAt(*cast, *origin, targets,
			{information.castVFXAnchor, information.castVFXOffset, information.vfxRotatingMode});
	}
}

void SkillExecution::Skill(const Use& use, const Targets& targets) const {
	const CharacterSkillInformation& information = use->skill->information();
	// A speed of 0 makes the hit land at once, even if the skill has a projectile.
	const auto projectile = information.projectileSpeed > 0 ? use->skill->projectile() : nullptr;
	bool hasHit = false;
	for (const Ref<CharacterWalk>& target : targets) {
		// The target may have been destroyed while the step was waiting.
		if (!target) continue;
		const float reflection = target->characterHandler()->GetTemporaryStat(CharacterStat::Reflection);
		// A reflection of 30 succeeds when the roll is below 30. The roll comes first in the
		// condition, so it is drawn even without a projectile; swapping the operands would change
		// the sequence of random numbers.
		const bool reflected = reflection > BattleFormulas::PercentRoll() && projectile;
		SkillHit hit(use, *origin, *target, reflected);
		if (projectile) {
			Launch(*projectile, information, *origin, *target, reflected, std::move(hit));
		} else {
			hit.Land();
			hasHit = true;
		}
	}
	// One sound per execution, however many targets were hit. Projectiles are not counted here, as
	// they have yet to arrive.
	if (hasHit) PlayHitSound(*use->skill);
}

} // namespace critters
