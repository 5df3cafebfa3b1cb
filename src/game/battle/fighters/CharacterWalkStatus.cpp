// Temporary stats: how they are applied and resisted, and what they do over time. Also the passive skills, which react
// to events in the battle.

#include "base/ScopeExit.h"
#include "base/random/Random.h"
#include "base/text/Format.h"
#include "base/text/Numbers.h"
#include "engine/motion/Animator.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/feedback/StatVFXHandler.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/battle/skills/SkillExecution.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillAttributes.h"
#include "game/skills/SkillStatManager.h"
#include "game/tables/SafeValue.h"

namespace critters {

namespace {

using enum CharacterSkillFlags;
using Stat = CharacterStat;

// The value of these stats is the remaining duration in seconds.
constexpr CharacterStat TimedStats[] = {Stat::Slow, Stat::Haste, Stat::Weakness, Stat::Strength, Stat::Frailty,
	Stat::Sturdiness, Stat::Dullness, Stat::Sharpness, Stat::Fatigue, Stat::Fury, Stat::Dodge, Stat::Stun,
	Stat::Invulnerability, Stat::Confusion, Stat::Blind, Stat::Vampirism, Stat::Dexterity, Stat::Disruption,
	Stat::Resilience, Stat::Exposure, Stat::LastWill};

// Stacks that must gather before doom strikes. Below this number they do nothing in `ApplyDoom`.
constexpr float DoomStacks = 10;
// Interval for burn, doom, cleanse and the tick passives. Regeneration, poison and enrage use the
// slower one below.
constexpr float FastTickSeconds = 0.5f;
constexpr float SlowTickSeconds = 1;

// Used for both the triggers already spent and the passives still being performed.
template<class T>
bool Holds(const std::vector<T>& items, std::type_identity_t<T> item) {
	return std::ranges::find(items, item) != items.end();
}

} // namespace

float CharacterWalk::CustomValue(CharacterStat stat) const {
	const SkillStatData* data = services->skillStatProvider.GetSkillStat(stat);
	// A stat without data yields 0. In `UseUpStack` this leaves the minimum loss of 1.
	return data ? data->customValue : 0;
}

void CharacterWalk::UpdateStat(CharacterStat stat, float value, std::int32_t maxValue, std::int32_t minValue,
	bool dontStack, CharacterWalk* causer) {
	// For a random buff or debuff, each point of the value applies another random stat.
	const bool isRandom = stat == Stat::RandomBuff || stat == Stat::RandomDebuff;
	// The body runs at least once, so losses with a negative value are applied too. A random stat
	// with a value of 3 takes three rounds, and one of 2.5 also takes three.
	do {
		characterHandler_->UpdateTemporaryStat(stat, value, maxValue, minValue, dontStack);
		// Only gains cause reactions. The steady countdown of durations passes negative values and
		// stays silent.
		if (value > 0) OnStatReceived(stat, causer, value);
		// The effect is told whether the stat is used up, judged by the total after the change and
		// not by the change itself.
		if (statVFXHandler) statVFXHandler->OnCharacterStatUpdated(stat, BattleStat(stat) <= 0);
		dontStack = true;
	} while (isRandom && --value > 0);
}

void CharacterWalk::OnStatReceived(CharacterStat stat, CharacterWalk* causer, float) {
	if (IsBoolean(stat) && !critters::IsBuff(stat, characterHandler_->GetTemporaryStat(stat)))
		TriggerPassives(TriggerOnReceiveDebuff, causer);
	// The sides are swapped under confusion, so the current target may no longer be the right one.
	if (stat == Stat::Confusion) forceRetarget = true;
	if (stat == Stat::Dash) UpdateSpeed();
	if (stat == Stat::Sleep) TriggerPassives(TriggerOnSleep, causer);
}

void CharacterWalk::ChangeStatsCallback(
	const NewSkillHandler& attack, CharacterWalk& target, bool shouldCritical, bool isAdditional) {
	const CharacterSkillInformation& skill = attack.information();
	// One skill can carry two effects, and each call handles one of them. The flag picks the stat,
	// its condition, its value and the attribute that scales it.
	const CharacterStat stat = isAdditional ? skill.additionalTemporaryStat : skill.temporaryStat;
	if (target.dead_ || stat == Stat::None || dead_) return;
	const auto condition = isAdditional ? skill.conditionToApplyAdditionalTemporaryStat
										: skill.conditionToApplyTemporaryStat;
	// The debuffs are counted anew on each call, so the condition of a second effect sees what the
	// target carries at that moment.
	if (!PassedCondition(condition, target.characterHandler_->GetDebuffCount())) return;

	const auto part = isAdditional ? SkillEffectPart::AdditionalTemporaryStat : SkillEffectPart::TemporaryStat;
	const EffectProc proc{.effect = stat,
		.procChance = attack.skillProcChance(),
		.bonusAccuracy = attack.skillAccuracy(),
		.value = isAdditional ? attack.aditionalTemporaryStatValue() : attack.temporaryStatValue(),
		.statValue = SkillAttributeUsed(skill, characterHandler_.get(), target.characterHandler_.get(), part),
		.targetIsAlly = ally() == target.ally(),
		.selfApply = skill.applyToSelf,
		.shouldCritical = shouldCritical,
		.statTraits = skill.traits};
	EvaluateEffectProc(proc, target);
}

void CharacterWalk::EvaluateEffectProc(const EffectProc& proc, CharacterWalk& target) {
	// A negative chance skips the roll, so the effect is certain to get this far. It can still be
	// resisted below.
	if (proc.procChance >= 0 && Random::Value() > proc.procChance) return;
	const bool applied = HasStatusApplied(
		target, proc.bonusAccuracy, target.GetBonusResistanceForApplyingStat(proc.effect));
	// Resistance protects against opponents only. Effects for allies, and those that the fighter
	// gives to itself, go through even if this roll fails.
	if (!applied && !proc.targetIsAlly && !proc.selfApply) return target.ShowWord().SetupResistText();
	GiveEffect(proc, proc.selfApply ? *this : target);
}

float CharacterWalk::GetBonusResistanceForApplyingStat(CharacterStat stat) const {
	const CharacterStat specific = BattleFormulas::SpecificResistance(stat);
	// The specific resistance is a percentage of the general one: 80 with a specific value of 25
	// adds 20. Stats without a specific counterpart add nothing.
	return specific == Stat::None ? 0 : BattleStat(Stat::Resistance) * BattleStat(specific) / 100;
}

bool CharacterWalk::HasStatusApplied(const CharacterWalk& target, float bonusAccuracy, float bonusResistance) const {
	const double resistChance = BattleFormulas::ResistChance(
		BattleStat(Stat::Accuracy) + bonusAccuracy, target.BattleStat(Stat::Resistance) + bonusResistance);
	// With a resist chance of 0.3 the effect lands when the random value is below 0.7.
	return 1 - resistChance > Random::Value();
}

void CharacterWalk::GiveEffect(const EffectProc& proc, CharacterWalk& receiver) {
	const SkillStatData* data = services->skillStatProvider.GetSkillStat(proc.effect);
	// A value of 0 stands for the default of the stat, which is then scaled like any other: a
	// default of 5 with a factor of 1.5 gives 7.5.
	float value = (proc.value == 0 && data ? data->defaultValue : proc.value) * proc.statValue;

	// Both sides react before the stat changes, so the passives still see the receiver's old
	// values. The sign tells a gain from a loss.
	TriggerPassives(GetTriggerFromStat(proc.effect, true, value > 0), &receiver);
	receiver.TriggerPassives(GetTriggerFromStat(proc.effect, false, value > 0), this);
	if (proc.shouldCritical && CanCrit(proc.effect)) {
		value *= BattleStat(Stat::CriticalDamage) / 100;
		receiver.TriggerPassives(TriggerOnCritReceived, this);
	}
	// Rounding must not swallow a weak effect: 0.4 would become 0 and is raised to 1, while 2.5
	// becomes 2. Negative values are left as they are.
	if (value > 0 && IsIntegerOnly(proc.effect)) value = static_cast<float>(std::max(1, RoundHalfToEven(value)));

	constexpr std::int32_t unlimited = CharacterBattleStats::NoMaximum;
	// A maximum of 0 in the data means that there is no limit.
	const std::int32_t maxValue = data && data->maxValue != 0 ? data->maxValue : unlimited;
	receiver.UpdateStat(proc.effect, value, maxValue, data ? data->minValue : -unlimited, false, this);
	// The number appears over the receiver, although the giver creates it.
	if (proc.effect == Stat::Shield)
		ShowNumber(CutToWhole(value), proc.statTraits, DamageType::Shield, false, receiver);
}

// Periodic effects come first and the countdown of durations last, so a timed stat still counts
// during the step in which it runs out.
void CharacterWalk::TriggerUpdateEffects() {
	const float stepTime = GameplaySimulator::tickDeltaTime();
	halfSecondTriggerCooldown -= stepTime;
	secondTriggerCooldown -= stepTime;
	if (halfSecondTriggerCooldown <= 0) {
		ApplyBurn();
		ApplyDoom();
		ApplyCleanse();
		TriggerPassives(TriggerOnTick, this);
		if (CharacterWalk* last = enemyPack ? enemyPack->HasOnlyOneCharacterAlive() : nullptr)
			TriggerPassives(TriggerOnLastEnemyStanding, last);
		// The timer is set anew rather than increased, so time beyond the interval is dropped and
		// a long step causes one tick, not several.
		halfSecondTriggerCooldown = FastTickSeconds;
	}
	if (secondTriggerCooldown <= 0) {
		ApplyRegeneration();
		ApplyPoison();
		ApplyEnrage();
		secondTriggerCooldown = SlowTickSeconds;
	}
	// Charge is not tied to either timer and takes effect in the step after it was received at the
	// latest.
	ApplyCharge();
	RunDownDurations();
}

void CharacterWalk::RunDownDurations() {
	// Running durations change the version with every step, so an unchanged version means that no stat is active.
	const std::uint32_t version = characterHandler_->temporaryStatsVersion();
	// The version is stored as it was before the countdown. The changes below raise it again,
	// which keeps the loop running in the next step until no stat is left to count down.
	if (std::exchange(seenStatsVersion, version) == version) return;
	try {
		for (const CharacterStat stat : TimedStats) {
			// Only stats that are present are touched, since subtracting time from an absent one
			// would be a needless change.
			if (Has(stat)) UpdateStat(stat, -GameplaySimulator::tickDeltaTime());
		}
		RefreshStatusDisplay();
	} catch (const std::exception&) {
		// The message records whether the handler or the services were missing, the exception
		// itself follows. The rest of the simulation goes on.
		AppLogger::Error(
			Format("Error updating temporary stats: CH null? {0} : SP null? {1}", !characterHandler_, !services));
		AppLogger::Exception(std::current_exception());
	}
}

// When a stacking stat has taken effect, its stack shrinks by a fixed share, and at least by 1.
void CharacterWalk::UseUpStack(CharacterStat stat, float stack) {
	// With a custom value of 0.2, a stack of 40 loses 8. A stack of 3 would lose 0.6 and loses 1
	// instead, so small stacks run out rather than shrink forever.
	UpdateStat(stat, -std::max(1.0f, stack * CustomValue(stat)));
}

void CharacterWalk::ApplyBurn() {
	const float burn = characterHandler_->GetTemporaryStat(Stat::Burn);
	if (burn <= 0) return;
	// Raised before the damage, so passives can act while the fighter still has its health.
	TriggerPassives(TriggerOnBurned, this);
	// The fighter counts as its own dealer, and there is no skill. Thus no boss or enemy
	// multiplier applies, and the damage type keeps thorns, counterattacks and waking up out of
	// it.
	ChangeHealth(CutToWhole(burn), nullptr, this, DamageType::Burn, false);
	// Uses the stack as it was read before the damage, even if a reaction has changed it since.
	UseUpStack(Stat::Burn, burn);
}

void CharacterWalk::ApplyPoison() {
	const float poison = characterHandler_->GetTemporaryStat(Stat::Poison);
	if (poison <= 0) return;
	// The damage type makes `TakeShieldDamage` let poison past the shield. A stack of 12.6 costs
	// 12 health.
	ChangeHealth(CutToWhole(poison), nullptr, this, DamageType::Poison, false);
	UseUpStack(Stat::Poison, poison);
}

void CharacterWalk::ApplyRegeneration() {
	const float regeneration = BattleStat(Stat::Regeneration);
	if (regeneration <= 0) return;
	// A remainder below 1 would heal 0, but still play the reaction to a hit.
	if (regeneration >= 1) ChangeHealth(-CutToWhole(regeneration), nullptr, this, DamageType::Regeneration, false);
	UseUpStack(Stat::Regeneration, regeneration);
}

void CharacterWalk::ApplyDoom() {
	if (BattleStat(Stat::Doom) < DoomStacks) return;
	// A share of the maximum health: with 1000 and a custom value of 0.3 the blow deals 300.
	const float damage = BattleStat(Stat::HP) * CustomValue(Stat::Doom);
	// Negative damage would be treated as healing by `ChangeHealth`.
	if (damage < 0) return;
	ChangeHealth(CutToWhole(damage), nullptr, this, DamageType::Doom, false);
	// All stacks go at once, including those above the threshold, so doom has to build up from the
	// start again.
	characterHandler_->ResetTemporaryStat(Stat::Doom);
	TriggerPassives(TriggerOnDoomHurt, this);
}

void CharacterWalk::ApplyCleanse() {
	const float cleanse = characterHandler_->GetTemporaryStat(Stat::Cleanse);
	if (cleanse <= 0) return;
	// The whole part of the value is passed on as the amount to cleanse. The stat is then removed
	// completely, so it works in a single tick.
	characterHandler_->CleanseTemporaryStatDebuffs(CutToWhole(cleanse));
	characterHandler_->ResetTemporaryStat(Stat::Cleanse);
	ShowWord().SetupCleanseText();
}

void CharacterWalk::ApplyEnrage() {
	// Called once per slow tick, so the counter measures seconds of battle. Allies do not become
	// enraged.
	if (ally() || ++enrageTimer < services->economy.GetEnrageStartDuration()) return;
	animator->SetBool(FighterAnimation::Enraged, !dead_);
	// Counting begins in the same tick in which the start time is reached. With a start of 60 and
	// 5 seconds per stack, the first stack comes at tick 64 and the next at 69.
	if (++enrageTimeToStack < services->economy.GetEnrageSecondsToGainStack()) return;
	enrageTimeToStack = 0;
	UpdateStat(Stat::Enrage, 1);
}

void CharacterWalk::ApplyCharge() {
	const float charge = characterHandler_->GetTemporaryStat(Stat::Charge);
	if (charge <= 0) return;
	characterHandler_->ResetTemporaryStat(Stat::Charge);
	for (const Skill& skill : characterHandler_->skills()) {
		// The charge is taken off the cooldowns in seconds: with a charge of 2, a skill that had 5
		// left has 3. Passive skills do not profit.
		if (skill && !skill->information().isPassive()) skill->cooldownTimer -= charge;
	}
}

void CharacterWalk::TriggerPassives(CharacterSkillFlags trigger, CharacterWalk* triggeredTarget) {
	if (trigger == None) return;
	if (IsTriggerOncePerBattle(trigger)) {
		// A trigger of this kind that has already been raised ends the call before any skill is
		// looked at.
		if (Holds(triggeredOncePerBattlePassives, trigger)) return;
		triggeredOncePerBattlePassives.push_back(trigger);
	}
	for (const Skill& skill : passiveSkills_) {
		const CharacterSkillInformation& information = skill->information();
		// A skill must react to this trigger, be off cooldown and not be in the middle of its own
		// effect.
		if (!information.Has(trigger) || skill->cooldownTimer > 0 || Holds(passivesUnderWay, skill.get())) continue;
		const float chance = GetSafeValue(information.passiveProcChancePerRank, skill->skillRank());
		if (const float roll = BattleFormulas::PercentRoll(); chance != 0 && chance < roll) continue;
		PerformPassive(skill, trigger, triggeredTarget);
	}
}

// A skill without a delay takes effect within this call, before its cooldown starts. Two such skills could trigger each
// other endlessly, so a skill that is still being performed is not used again.
void CharacterWalk::PerformPassive(const Skill& skill, CharacterSkillFlags trigger, CharacterWalk* triggeredTarget) {
	// Entered before the skill is performed, because its effects can raise further triggers from
	// inside the call.
	passivesUnderWay.push_back(skill.get());
	const ScopeExit done([this] { passivesUnderWay.pop_back(); });

	if (ally() ? allyPack : enemyPack) AnnounceSkill(skill, allyPack.get(), false, true);
	// The current target and the fighter that caused the trigger are passed separately, so a skill
	// can aim at either. Confusion does not swap the packs for passive skills.
	skillExecution->PerformSkill({.skill = skill,
		.target = targetEnemy_,
		.triggeredTarget = triggeredTarget,
		.allies = allyPack,
		.opponents = enemyPack,
		.hitCallback =
			[self = Ref<CharacterWalk>(this), skill](CharacterWalk& target) {
				if (self) self->ApplySkill(*skill, target, false);
			},
		.noDelay = trigger == TriggerOnFatalBlow});
	// Starts after the effect, so until then the list of passives under way is what blocks a
	// repeat.
	SetSkillOnCooldown(*skill);
}

void CharacterWalk::OnTeamEvent(CharacterSkillFlags trigger, const Ref<CharacterWalk>& other) {
	// The other fighter becomes the triggered target, so a passive can act on the one that the
	// event is about.
	if (exists() && !dead_ && !disabled_ && other.get() != this) TriggerPassives(trigger, other.get());
}

} // namespace critters
