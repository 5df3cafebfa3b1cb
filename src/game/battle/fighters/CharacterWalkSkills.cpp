// One simulation step of a fighter, and its skills: active ones as their cooldowns allow, passive ones in reaction to
// events in the battle.

#include "game/battle/feedback/SkillText.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/skills/SkillExecution.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/tables/SafeValue.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

namespace {

// Lower limit for the distance at which a fighter stops, so that a skill with a tiny range does
// not send it right into its target.
constexpr float MinReach = 0.2f;

// The element type is deduced from the list alone, so the item may be anything that converts to
// it.
template<class T>
bool Holds(const std::vector<T>& items, std::type_identity_t<T> item) {
	return std::ranges::find(items, item) != items.end();
}

float StepTime() { return GameplaySimulator::tickDeltaTime(); }

} // namespace

// Advances the fighter by one fixed step. The first part also runs for dead fighters, so that
// delayed callbacks, skills in flight and the collected damage number can finish. Movement,
// cooldowns and attacks follow only for a fighter that still takes part.
void CharacterWalk::Simulate() {
	if (characterState_ == CharacterState::Dismissed || !characterHandler_) return;
	const float stepTime = StepTime();
	delayedCallbackSequences.Execute(stepTime);
	if (skillExecution) skillExecution->Tick();
	DetatchDamageText(stepTime);
	globalCooldown -= stepTime;
	positionVfxParent->transform().SetPosition(characterSpriteParent->transform().position());
	SwitchBattleState();
	if (dead_ || disabled_ || skipped) return;

	movement_.CheckTracking();
	// Read once, so that the whole step treats the fighter the same way. A stun stops skill
	// cooldowns, movement to the pack position and attacks, but the global cooldown above goes on.
	const bool stunned = Has(CharacterStat::Stun);
	if (!stunned) HandleCooldowns();
	movement_.CinematicMovement();
	if (!stunned && characterState_ == CharacterState::Walking) movement_.MoveToPackPosition();
	if (gameState != GameState::Battle || !exists()) return;

	movement_.UpdateTarget();
	if (stunned)
		movement_.SetWalking(false);
	else
		MoveAndAttack({});
	// Runs for stunned fighters too, so burn, poison and the like go on during a stun.
	statuses.TriggerUpdateEffects();
}

void CharacterWalk::SwitchBattleState() {
	// The flags are cleared as they are read, so each change is handled once. If both are set, the
	// start is handled in this step and the end in the next.
	if (std::exchange(battleJustStarted, false)) {
		characterState_ = CharacterState::BattleIdle;
		movement_.SetWalking(false);
		CheckBattleStart();
	} else if (std::exchange(battleJustFinished, false)) {
		characterState_ = CharacterState::Walking;
		movement_.SetWalking(true);
		// The last attack may have turned the fighter around.
		if (!dead_ && !skipped) RefreshSize();
	}
}

// Returns the shortest range among the active skills.
float CharacterWalk::CollectActiveSkills() {
	activeSkills.clear();
	// Without a usable skill this huge value is returned. `MoveAndAttack` checks for an empty list
	// before it uses the reach.
	float reach = std::numeric_limits<float>::max();
	for (const Skill& skill : characterHandler_->skills()) {
		if (!skill || skill->range() <= 0 || !skill->isPurchased() || skill->information().isPassive()) continue;
		activeSkills.push_back(skill);
		reach = std::min(reach, skill->range());
	}
	// The shortest range counts, so the fighter walks on until every active skill can reach the
	// target: ranges of 3 and 1.5 give 1.5.
	return std::max(reach, MinReach);
}

void CharacterWalk::MoveAndAttack(const Callback& onHitCallback) {
	const float reach = CollectActiveSkills();
	if (!targetEnemy() || activeSkills.empty() || Has(CharacterStat::Sleep)) return movement_.SetWalking(false);
	if (!movement_.ApproachTarget(reach)) return;
	// The order of the skills is their priority. The first one that is ready starts the global
	// cooldown, and while that is above zero the others have to wait for a later step.
	for (const Skill& skill : activeSkills) UseSkill(skill, onHitCallback, false);
}

void CharacterWalk::HandleCooldowns() {
	if (!services_) return;
	// Haste and slow cancel each other out to a factor of 1. Enrage then multiplies the result:
	// with haste and 2 stacks at 0.1 each, cooldowns run 2.4 times as fast.
	float factor = Has(CharacterStat::Haste) ? 2 : 1;
	if (Has(CharacterStat::Slow)) factor /= 2;
	if (Has(CharacterStat::Enrage))
		factor *= 1 + services_->economy.GetEnrageCooldownReductionPerStack() * BattleStat(CharacterStat::Enrage);
	for (const Skill& skill : characterHandler_->skills()) {
		if (skill && skill->isPurchased()) ApplyCooldownOnSkill(*skill, factor);
	}
}

void CharacterWalk::ApplyCooldownOnSkill(NewSkillHandler& skill, float cooldownFactor) {
	// The timer may drop below zero. Readiness is tested as "not above zero", so no clamping is
	// needed.
	skill.cooldownTimer -= StepTime() * cooldownFactor;
}

void CharacterWalk::SetSkillOnCooldown(NewSkillHandler& skill) {
	const CharacterSkillInformation& information = skill.information();
	const float multiplier = SideMultiplier(information.bossCooldownMultiplier, information.enemyCooldownMultiplier);
	// The minimum cooldown from the economy limits active skills. Passive ones may come back
	// faster.
	const float minimum = services_ && !information.isPassive() ? services_->economy.GetSkillMinCooldown() : 0;
	skill.SetOnCooldown(multiplier, 1 - characterHandler_->CooldownMultiplier(), minimum);
}

void CharacterWalk::SetSkillsToCooldown(bool battleStart) {
	for (const Skill& skill : characterHandler_->skills()) {
		if (!skill) continue;
		// Passive skills and, at the start of a battle, precharged ones are ready at once. The
		// others have to wait out a full cooldown first.
		if ((battleStart && skill->information().startCharged()) || skill->information().isPassive())
			skill->ResetCooldown();
		else
			SetSkillOnCooldown(*skill);
	}
}

void CharacterWalk::UseSkill(const Skill& skill, const Callback& onHitCallback, bool forceUse) {
	if (characterState_ == CharacterState::Dismissed) return;
	// A forced use ignores both timers, but not the dismissal checked above.
	if (!forceUse && (skill->cooldownTimer > 0 || globalCooldown > 0)) return;
	globalCooldown = services_ ? services_->economy.GetSkillGlobalCooldown() : 1;
	// Set before the skill is scheduled, because a hit without delay can call `EndAttack` within
	// that call. Set afterwards, the fighter would be left in the attack state.
	characterState_ = CharacterState::BattleAttack;
	ScheduleSkill(skill, 0, onHitCallback);
	// The cooldown starts even if the target turned out to be dead and nothing was performed.
	SetSkillOnCooldown(*skill);
	if (allyPack) allyPack->onCharacterUsedSkill.Set(this);
}

void CharacterWalk::ScheduleSkill(const Skill& attack, float delay, const Callback& onHitCallback) {
	if (delay <= 0) {
		if (IsAlive(targetEnemy())) PerformSkill(attack, onHitCallback);
		return;
	}
	// The timeline belongs to this fighter, so `this` is valid when it runs.
	DelayedCallbackSequence sequence(this, nullptr);
	// The skill and the callback are captured by value, since the caller's references may be gone
	// by the time the delay has passed.
	sequence.ScheduleCallback(delay, [this, attack, onHitCallback] { PerformSkill(attack, onHitCallback); });
	delayedCallbackSequences.Add(std::move(sequence));
}

void CharacterWalk::PerformSkill(const Skill& attack, const Callback& onHitCallback) {
	if (!skillExecution) return;
	const bool confused = Has(CharacterStat::Confusion);
	// A confused fighter swaps sides: its helpful skills go to the enemy pack and its attacks to
	// its own.
	const Ref<CharacterPack> allies = confused ? enemyPack : allyPack;
	const bool multicast = ConsumeMulticast();
	AnnounceSkill(attack, allies.get(), multicast, false);

	// The skill may land after this fighter has been destroyed, so the callbacks hold a checked
	// reference instead of `this`. It is tested before each step because the step before may have
	// removed the fighter.
	const Ref<CharacterWalk> self = this;
	skillExecution->PerformSkill({.skill = attack,
		.target = targetEnemy(),
		.allies = allies,
		.opponents = confused ? allyPack : enemyPack,
		.hitCallback =
			[self, attack, onHitCallback](CharacterWalk& target) {
				if (onHitCallback) onHitCallback();
				if (self) self->ApplySkill(*attack, target, false);
				if (self) self->EndAttack();
			},
		.cancelCallback =
			[self] {
				if (self) self->EndAttack();
			},
		.hasMulticast = multicast});
}

void CharacterWalk::EndAttack() {
	// Only an attack is ended. A late hit must not pull a fighter that is already walking or
	// dismissed back into the battle state.
	if (characterState_ == CharacterState::BattleAttack) characterState_ = CharacterState::BattleIdle;
}

void CharacterWalk::AnnounceSkill(
	const Skill& skill, const CharacterPack* slotsOf, bool isMulticast, bool isPassive) const {
	// Enemies, and fighters without a pack, are reported with the index -1.
	const int partyIndex = ally() && slotsOf ? slotsOf->GetCharacterIndex(*this) : -1;
	SkillPerformedEvent::Trigger(
		SkillPerformed{skill, {!ally(), partyIndex, characterHandler_->uniqueId(), isMulticast, isPassive}});
}

bool CharacterWalk::ConsumeMulticast() {
	const float charges = BattleStat(CharacterStat::Multicast);
	if (charges <= 0) return false;
	// One charge is spent for each skill performed. The word shows the count before that: with 3
	// charges it shows 3, and 2 are left.
	UpdateStat(CharacterStat::Multicast, -1);
	ShowWord().SetupMulticastText(CutToWhole(charges));
	return true;
}

void CharacterWalk::TriggerPassives(CharacterSkillFlags trigger, CharacterWalk* triggeredTarget) {
	if (trigger == CharacterSkillFlags::None) return;
	if (IsTriggerOncePerBattle(trigger)) {
		if (Holds(triggeredOncePerBattlePassives, trigger)) return;
		// Noted before the skills are examined, so the trigger is spent even if no passive skill
		// reacts to it.
		triggeredOncePerBattlePassives.push_back(trigger);
	}
	for (const Skill& skill : passiveSkills_) {
		const CharacterSkillInformation& information = skill->information();
		if (!information.Has(trigger) || skill->cooldownTimer > 0 || Holds(passivesUnderWay, skill.get())) continue;
		const float chance = GetSafeValue(information.passiveProcChancePerRank, skill->skillRank());
		// A chance of 0 means that the skill reacts every time. Otherwise a chance of 30 fails on
		// a roll of 45 and succeeds on one of 30.
		if (const float roll = BattleFormulas::PercentRoll(); chance != 0 && chance < roll) continue;
		PerformPassive(skill, trigger, triggeredTarget);
	}
}

// A skill without a delay takes effect within this call, before its cooldown starts. Two such skills could trigger each
// other endlessly, so a skill that is still being performed is not used again.
void CharacterWalk::PerformPassive(const Skill& skill, CharacterSkillFlags trigger, CharacterWalk* triggeredTarget) {
	passivesUnderWay.push_back(skill.get());
	// Passives can nest, and the inner one ends first, so removing the last entry takes out the
	// right skill. This also happens when an exception is thrown.
	const ScopeExit done([this] { passivesUnderWay.pop_back(); });

	if (ally() ? allyPack : enemyPack) AnnounceSkill(skill, allyPack.get(), false, true);
	// A reaction to a fatal blow must not be delayed: `TakeDamage` subtracts the health right
	// after the trigger, and a later heal would miss the moment.
	skillExecution->PerformSkill({.skill = skill,
		.target = targetEnemy(),
		.triggeredTarget = triggeredTarget,
		.allies = allyPack,
		.opponents = enemyPack,
		.hitCallback =
			[self = Ref<CharacterWalk>(this), skill](CharacterWalk& target) {
				if (self) self->ApplySkill(*skill, target, false);
			},
		.noDelay = trigger == CharacterSkillFlags::TriggerOnFatalBlow});
	SetSkillOnCooldown(*skill);
}

void CharacterWalk::OnTeamEvent(CharacterSkillFlags trigger, const Ref<CharacterWalk>& other) {
	// A fighter does not react to its own event as if it were a teammate's, and the dead and
	// disabled do not react at all.
	if (exists() && !dead_ && !disabled_ && other.get() != this) TriggerPassives(trigger, other.get());
}

void CharacterWalk::TriggerTickPassives() {
	TriggerPassives(CharacterSkillFlags::TriggerOnTick, this);
	// The last living enemy is handed over as the triggered target, so that a skill can single it
	// out.
	if (CharacterWalk* last = enemyPack ? enemyPack->HasOnlyOneCharacterAlive() : nullptr)
		TriggerPassives(CharacterSkillFlags::TriggerOnLastEnemyStanding, last);
}

} // namespace critters
