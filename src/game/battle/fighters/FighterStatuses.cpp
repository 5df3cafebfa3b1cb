#include "game/battle/fighters/FighterStatuses.h"

#include "game/battle/feedback/SkillText.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillAttributes.h"
#include "game/skills/SkillStatManager.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/motion/Animator.h"

namespace critters {

namespace {

using enum CharacterSkillFlags;
using Stat = CharacterStat;

// The value of these stats is the remaining duration in seconds.
constexpr CharacterStat TimedStats[] = {Stat::Slow, Stat::Haste, Stat::Weakness, Stat::Strength, Stat::Frailty,
	Stat::Sturdiness, Stat::Dullness, Stat::Sharpness, Stat::Fatigue, Stat::Fury, Stat::Dodge, Stat::Stun,
	Stat::Invulnerability, Stat::Confusion, Stat::Blind, Stat::Vampirism, Stat::Dexterity, Stat::Disruption,
	Stat::Resilience, Stat::Exposure, Stat::LastWill};

constexpr float DoomStacks = 10;
constexpr float FastTickSeconds = 0.5f;
constexpr float SlowTickSeconds = 1;

float GetBonusResistanceForApplyingStat(const CharacterWalk& target, CharacterStat stat) {
	const CharacterStat specific = BattleFormulas::SpecificResistance(stat);
	return specific == Stat::None ? 0 : target.BattleStat(Stat::Resistance) * target.BattleStat(specific) / 100;
}

} // namespace

NewCharacterHandler& FighterStatuses::critter() const { return *fighter.characterHandler(); }

float FighterStatuses::CustomValue(CharacterStat stat) const {
	const SkillStatData* data = fighter.services()->skillStatProvider.GetSkillStat(stat);
	return data ? data->customValue : 0;
}

void FighterStatuses::ChangeStatsCallback(
	const NewSkillHandler& attack, CharacterWalk& target, bool shouldCritical, bool isAdditional) {
	const CharacterSkillInformation& skill = attack.information();
	const CharacterStat stat = isAdditional ? skill.additionalTemporaryStat : skill.temporaryStat;
	if (target.dead() || stat == Stat::None || fighter.dead()) return;
	const auto condition = isAdditional ? skill.conditionToApplyAdditionalTemporaryStat
										: skill.conditionToApplyTemporaryStat;
	if (!PassedCondition(condition, target.characterHandler()->GetDebuffCount())) return;

	const auto part = isAdditional ? SkillEffectPart::AdditionalTemporaryStat : SkillEffectPart::TemporaryStat;
	const EffectProc proc{.effect = stat,
		.procChance = attack.skillProcChance(),
		.bonusAccuracy = attack.skillAccuracy(),
		.value = isAdditional ? attack.aditionalTemporaryStatValue() : attack.temporaryStatValue(),
		.statValue = SkillAttributeUsed(skill, &critter(), target.characterHandler().get(), part),
		.targetIsAlly = fighter.ally() == target.ally(),
		.selfApply = skill.applyToSelf,
		.shouldCritical = shouldCritical,
		.statTraits = skill.traits};
	EvaluateEffectProc(proc, target);
}

void FighterStatuses::EvaluateEffectProc(const EffectProc& proc, CharacterWalk& target) {
	if (proc.procChance >= 0 && Random::Value() > proc.procChance) return;
	const bool applied = HasStatusApplied(
		target, proc.bonusAccuracy, GetBonusResistanceForApplyingStat(target, proc.effect));
	if (!applied && !proc.targetIsAlly && !proc.selfApply) return target.ShowWord().SetupResistText();
	GiveEffect(proc, proc.selfApply ? fighter : target);
}

bool FighterStatuses::HasStatusApplied(const CharacterWalk& target, float bonusAccuracy, float bonusResistance) const {
	const double resistChance = BattleFormulas::ResistChance(
		fighter.BattleStat(Stat::Accuracy) + bonusAccuracy, target.BattleStat(Stat::Resistance) + bonusResistance);
	return 1 - resistChance > Random::Value();
}

void FighterStatuses::GiveEffect(const EffectProc& proc, CharacterWalk& receiver) {
	const SkillStatData* data = fighter.services()->skillStatProvider.GetSkillStat(proc.effect);
	float value = (proc.value == 0 && data ? data->defaultValue : proc.value) * proc.statValue;

	fighter.TriggerPassives(GetTriggerFromStat(proc.effect, true, value > 0), &receiver);
	receiver.TriggerPassives(GetTriggerFromStat(proc.effect, false, value > 0), &fighter);
	if (proc.shouldCritical && CanCrit(proc.effect)) {
		value *= fighter.BattleStat(Stat::CriticalDamage) / 100;
		receiver.TriggerPassives(TriggerOnCritReceived, &fighter);
	}
	if (value > 0 && IsIntegerOnly(proc.effect)) value = static_cast<float>(std::max(1, RoundHalfToEven(value)));

	constexpr std::int32_t unlimited = CharacterBattleStats::NoMaximum;
	const std::int32_t maxValue = data && data->maxValue != 0 ? data->maxValue : unlimited;
	receiver.UpdateStat(proc.effect, value, maxValue, data ? data->minValue : -unlimited, false, &fighter);
	if (proc.effect == Stat::Shield)
		fighter.ShowNumber(CutToWhole(value), proc.statTraits, DamageType::Shield, false, receiver);
}

void FighterStatuses::TriggerUpdateEffects() {
	const float stepTime = GameplaySimulator::tickDeltaTime();
	halfSecondTriggerCooldown -= stepTime;
	secondTriggerCooldown -= stepTime;
	if (halfSecondTriggerCooldown <= 0) {
		ApplyBurn();
		ApplyDoom();
		ApplyCleanse();
		fighter.TriggerTickPassives();
		halfSecondTriggerCooldown = FastTickSeconds;
	}
	if (secondTriggerCooldown <= 0) {
		fighter.ApplyRegeneration();
		ApplyPoison();
		ApplyEnrage();
		secondTriggerCooldown = SlowTickSeconds;
	}
	ApplyCharge();
	RunDownDurations();
}

void FighterStatuses::RunDownDurations() {
	// Running durations change the version with every step, so an unchanged version means that no stat is active.
	const std::uint32_t version = critter().temporaryStatsVersion();
	if (std::exchange(seenStatsVersion, version) == version) return;
	try {
		for (const CharacterStat stat : TimedStats) {
			if (fighter.Has(stat)) fighter.UpdateStat(stat, -GameplaySimulator::tickDeltaTime());
		}
		fighter.RefreshStatusDisplay();
	} catch (const std::exception&) {
		AppLogger::Error(Format("Error updating temporary stats: CH null? {0} : SP null? {1}",
			!fighter.characterHandler(), !fighter.services()));
		AppLogger::Exception(std::current_exception());
	}
}

void FighterStatuses::UseUpStack(CharacterStat stat, float stack) {
	fighter.UpdateStat(stat, -std::max(1.0f, stack * CustomValue(stat)));
}

void FighterStatuses::ApplyBurn() {
	const float burn = critter().GetTemporaryStat(Stat::Burn);
	if (burn <= 0) return;
	fighter.TriggerPassives(TriggerOnBurned, &fighter);
	fighter.ChangeHealth(CutToWhole(burn), nullptr, &fighter, DamageType::Burn, false);
	UseUpStack(Stat::Burn, burn);
}

void FighterStatuses::ApplyPoison() {
	const float poison = critter().GetTemporaryStat(Stat::Poison);
	if (poison <= 0) return;
	fighter.ChangeHealth(CutToWhole(poison), nullptr, &fighter, DamageType::Poison, false);
	UseUpStack(Stat::Poison, poison);
}

void FighterStatuses::ApplyDoom() {
	if (fighter.BattleStat(Stat::Doom) < DoomStacks) return;
	const float damage = fighter.BattleStat(Stat::HP) * CustomValue(Stat::Doom);
	if (damage < 0) return;
	fighter.ChangeHealth(CutToWhole(damage), nullptr, &fighter, DamageType::Doom, false);
	critter().ResetTemporaryStat(Stat::Doom);
	fighter.TriggerPassives(TriggerOnDoomHurt, &fighter);
}

void FighterStatuses::ApplyCleanse() {
	const float cleanse = critter().GetTemporaryStat(Stat::Cleanse);
	if (cleanse <= 0) return;
	critter().CleanseTemporaryStatDebuffs(CutToWhole(cleanse));
	critter().ResetTemporaryStat(Stat::Cleanse);
	Ref<SkillText>& word = fighter.team()->cleanseWord;
	if (word) return;
	word = &fighter.ShowWord();
	word->SetupCleanseText();
}

void FighterStatuses::ApplyEnrage() {
	const Economy& economy = fighter.services()->economy;
	if (fighter.ally() || ++enrageTimer < economy.GetEnrageStartDuration()) return;
	fighter.animator->SetBool(FighterAnimation::Enraged, !fighter.dead());
	if (++enrageTimeToStack < economy.GetEnrageSecondsToGainStack()) return;
	enrageTimeToStack = 0;
	fighter.UpdateStat(Stat::Enrage, 1);
}

void FighterStatuses::ApplyCharge() {
	const float charge = critter().GetTemporaryStat(Stat::Charge);
	if (charge <= 0) return;
	critter().ResetTemporaryStat(Stat::Charge);
	for (const std::shared_ptr<NewSkillHandler>& skill : critter().skills()) {
		if (skill && !skill->information().isPassive()) skill->cooldownTimer -= charge;
	}
}

} // namespace critters
