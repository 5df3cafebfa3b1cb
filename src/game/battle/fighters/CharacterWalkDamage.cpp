// What happens when a skill reaches a fighter: the damage formula, healing, and the reactions to both.

#include "game/battle/feedback/DamageText.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/fighters/FighterAnimation.h"
#include "game/battle/fighters/FighterServices.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/logging/AppLogger.h"
#include "game/rules/Defines.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillAttributes.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/motion/Animator.h"

namespace critters {

namespace {

using enum CharacterSkillFlags;
using BattleFormulas::PercentRoll;
using Stat = CharacterStat;

// Applied to the truncated damage while `bigDamage` is set, before affinity, the random spread and
// defense.
constexpr float BigDamageFactor = 5;
// With `isImmortal`, one hit is capped at this fraction of the current health, not of the maximum.
// At 300 health the cap is 10, and it shrinks as health falls.
constexpr float ImmortalHits = 30;
constexpr float WakeUpFactor = 1.2f;
constexpr float CounterCooldown = 0.1f;
// Added to the attacker's accuracy for the stun and poison procs of a hit, which makes them harder
// to resist.
constexpr float OnHitBonusAccuracy = 100;
// Listed from high to low. `TriggerHealthThresholds` walks the whole list, so one heavy hit can
// raise several triggers in this order.
constexpr std::pair<float, CharacterSkillFlags> HealthThresholds[] = {
	{0.75f, TriggerOn75Hp}, {0.5f, TriggerOn50Hp}, {0.25f, TriggerOn25Hp}};

// In gameplay seconds. Hits within this time are added up in one floating number.
constexpr float CollectSeconds = 0.5f;
constexpr float TextScatter = 0.2f;
constexpr float TallBody = 1.35f;

// Drops the fraction but stays a float, ready for further float arithmetic and for `UpdateStat`.
float Truncated(float value) { return static_cast<float>(CutToWhole(value)); }
// Damage without a skill, such as thorns or burn, passes null here and is shown as neutral.
Traits TraitsOf(const CharacterSkillInformation* skill) { return skill ? skill->traits : Traits::Neutral; }
Vector3 Scatter() { return {Random::Range(-TextScatter, TextScatter), 0}; }

} // namespace

// The hit callbacks of active and passive skills both end here. `SkillValue` drops the sign of the
// base value, so this choice alone decides between harm and healing.
void CharacterWalk::ApplySkill(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe) {
	if (skill.information().isHeal())
		HealCallback(skill, target, isAoe);
	else
		HitCallback(skill, target, isAoe);
}

// The base value of the skill, scaled by the stat that it depends on.
float CharacterWalk::SkillValue(const NewSkillHandler& skill, const CharacterWalk& target, bool isAoe) const {
	const float value = isAoe ? skill.baseAOEValue() : skill.baseValue();
	if (skill.information().statsMask == Stat::None) return std::abs(value);
	// The stat counts as a percentage: a base value of 40 with a stat of 150 gives 60.
	const float stat = SkillAttributeUsed(
		skill.information(), characterHandler_.get(), target.characterHandler_.get(), SkillEffectPart::Hit);
	return std::abs(value) * (stat / 100);
}

float CharacterWalk::RawDamage(const NewSkillHandler& skill, const CharacterWalk& target, bool isAoe) const {
	// A share of the target's maximum health, not of what it has left: 5 percent of 2000 adds 100,
	// however wounded the target is.
	const float ofMaxHp = target.BattleStat(Stat::HP) * skill.information().damagePercentageOverMaxHp / 100;
	const float enhancement = characterHandler_->GetEnhancementStat(target.characterHandler_->traits());
	// The berserk and enhancement bonuses are added to each other before they multiply: 20 and 30
	// give a factor of 1.5, not 1.56.
	const float raw = std::abs(SkillValue(skill, target, isAoe) + ofMaxHp) *
		(1 + characterHandler_->BerserkDamageBonus() / 100 + enhancement / 100);
	if (!Has(Stat::Enrage)) return raw;
	// Enrage multiplies on top of the other bonuses and grows linearly: 3 stacks at 0.1 each give
	// a factor of 1.3.
	return raw * (1 + services_->economy.GetEnrageDamagePerStack() * BattleStat(Stat::Enrage));
}

float CharacterWalk::RandomMultiplier() const {
	if (!Defines::RandomMultipliers) return 1;
	const Economy& economy = services_->economy;
	// The economy holds percentages, so limits of 90 and 110 yield a factor between 0.9 and 1.1.
	return Random::Range(economy.MinRandomDamageMultiplier(), economy.MaxRandomDamageMultiplier()) / 100;
}

void CharacterWalk::HitCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe) {
	const CharacterSkillInformation& information = skill.information();
	// A field skill acts through its area hits, so its direct hit is ignored. Either fighter may
	// also have died between the start of the skill and its arrival.
	if ((information.Has(IsField) && !isAoe) || target.dead_ || dead_) return;
	// An invulnerable target takes neither damage nor status effects, but the attacker's on-hit
	// passives still react.
	if (target.Has(Stat::Invulnerability)) return TriggerPassives(TriggerOnHit, &target);

	const float raw = RawDamage(skill, target, isAoe);
	bool critical = (noCrits ? 0 : BattleStat(Stat::CriticalChance)) > PercentRoll();
	// Read before the critical passives run, so a change that they make to this stat counts from
	// the next hit on.
	const float criticalDamage = BattleStat(Stat::CriticalDamage);
	// Turns the hit into a critical one even under `noCrits`, and is used up by it. A skill that
	// deals no raw damage leaves the stat in place for a later hit.
	if (raw > 0 && Has(Stat::ForcefulStrike)) {
		characterHandler_->ResetTemporaryStat(Stat::ForcefulStrike);
		critical = true;
	}
	float bonus = 0;
	if (raw > 0 && critical) {
		TriggerPassives(TriggerOnCrit, &target);
		// The stat is the extra share, not the total: raw damage of 80 with a critical damage of
		// 50 gains 40 and becomes 120.
		bonus = raw * criticalDamage / 100;
	}

	// Blindness cancels the damage, but the status effects below are still attempted.
	float damage = ApplyBlind() ? 0 : Truncated(raw + bonus);
	if (bigDamage) damage *= BigDamageFactor;
	damage *= BattleFormulas::AffinityMultiplier(
		information.traits, target.characterHandler_->traits(), services_->affinityProvider, services_->economy);
	damage *= RandomMultiplier();
	damage = CalculateDamageMitigation(damage, target.BattleStat(Stat::Defense));
	// Checked again because the critical passives above can take effect within this call and lead
	// to the attacker's death.
	if (damage > 0 && !dead_) DealDamage(damage, information, target, bonus > 0);

	statuses.ChangeStatsCallback(skill, target, critical, false);
	// Hits of passive skills do not roll for stun or poison. For active skills these rolls come
	// between the main and the additional effect of the skill.
	if (!information.isPassive()) {
		EvaluateOnHitProc(Stat::StunAttack, Stat::Stun, target);
		EvaluateOnHitProc(Stat::PoisonAttack, Stat::Poison, target);
	}
	statuses.ChangeStatsCallback(skill, target, critical, true);
}

void CharacterWalk::DealDamage(
	float damage, const CharacterSkillInformation& skill, CharacterWalk& target, bool critical) {
	// Destruction lowers the target's maximum health by a share of the damage: 200 damage with a
	// value of 10 takes away 20. It comes before the hit, so the health thresholds are measured
	// against the reduced maximum. The original health is passed as the lower limit of the
	// reduction.
	if (const float destroyed = damage * BattleStat(Stat::Destruction) / 100; destroyed > 0) {
		const std::int32_t baseHp = target.characterHandler_->GetCharacterOriginalStat(Stat::HP);
		target.UpdateStat(Stat::HP, -Truncated(destroyed), CharacterBattleStats::NoMaximum, -baseHp, false, this);
	}
	target.ChangeHealth(CutToWhole(damage), &skill, this, DamageType::Skill, critical);
	target.TriggerPassives(TriggerOnBeingHit, this);
	// Based on the damage that was dealt out, not on the health lost, so dodging or a shield does
	// not reduce it. 150 damage with a value of 20 returns 30.
	if (const float lifeSteal = BattleStat(Stat::LifeSteal); lifeSteal > 0)
		Heal(CutToWhole(damage * lifeSteal / 100), &skill, false);
	TriggerPassives(TriggerOnHit, &target);
}

// The chance stat is a percentage while the proc expects a fraction, so 25 becomes 0.25.
void CharacterWalk::EvaluateOnHitProc(CharacterStat chance, CharacterStat effect, CharacterWalk& target) {
	statuses.EvaluateEffectProc(
		{.effect = effect, .procChance = BattleStat(chance) / 100, .bonusAccuracy = OnHitBonusAccuracy, .value = 1},
		target);
}

float CharacterWalk::CalculateDamageMitigation(float damage, float defense) const {
	// Called on the attacker, so the coefficients are the attacker's while the defense is the
	// target's.
	return BattleFormulas::MitigatedDamage(damage, defense, dmCoefA, dmCoefB);
}

void CharacterWalk::HealCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe) {
	if (target.dead_ || dead_) return;
	// Healing is negative damage. Any heal bonus more than doubles the result; the game's balance relies on that.
	const float base = std::abs(SkillValue(skill, target, isAoe));
	const float healBonus = BattleStat(Stat::Heal);
	// Negative like the final result. With a base of 100 and a bonus of 50 this is -150, and the
	// heal is -250; without a bonus it is -100.
	const float extra = healBonus > 0 ? (healBonus / 100 + 1) * -base : 0;
	// A critical heal does not restore more. The flag is passed on to the status effects.
	const bool critical = BattleStat(Stat::CriticalChance) > PercentRoll();
	const float heal = Truncated(extra - base) * RandomMultiplier();

	statuses.ChangeStatsCallback(skill, target, critical, false);
	statuses.ChangeStatsCallback(skill, target, critical, true);
	if (target.BattleStat(Stat::HP) < 0) target.UpdateStat(Stat::HP, Truncated(extra));
	target.ChangeHealth(CutToWhole(heal), &skill.information(), this, DamageType::Skill, critical);
}

// Zero means that no special multiplier is set. A boss without its own value falls back to the
// enemy value if it is not an ally, and otherwise the factor is 1.
float CharacterWalk::SideMultiplier(float forBoss, float forEnemy) const {
	if (boss() && forBoss != 0) return forBoss;
	return !ally() && forEnemy != 0 ? forEnemy : 1;
}

// The common entry for health changes by skills, thorns and periodic effects: positive values hurt
// and negative ones heal. Zero counts as damage, so it still runs the reactions in `TakeDamage`.
void CharacterWalk::ChangeHealth(std::int32_t damage, const CharacterSkillInformation* skill, CharacterWalk* dealer,
	DamageType damageType, bool critical) {
	try {
		if (skill && dealer) {
			const double multiplier = dealer->SideMultiplier(skill->bossDamageMultiplier, skill->enemyDamageMultiplier);
			// Halves go to the even neighbour: 25 at a multiplier of 0.5 is 12.5 and becomes 12,
			// while 27 becomes 14.
			damage = RoundHalfToEven(multiplier * damage);
		}
		if (damage < 0)
			Heal(-damage, skill, true);
		else
			TakeDamage(damage, damageType, critical, dealer, skill);
	} catch (const std::exception& error) {
		// An error in one hit is logged and the battle goes on. Changes made before the error
		// remain.
		AppLogger::Error(error.what());
	}
}

void CharacterWalk::TakeDamage(std::int32_t taken, DamageType damageType, bool critical, CharacterWalk* dealer,
	const CharacterSkillInformation* skill) {
	// Thorns come before the dodge roll, so even an attack that is dodged hurts its dealer.
	ApplyThorns(dealer, damageType);
	if (ApplyDodge()) {
		TriggerPassives(TriggerOnDodge, dealer);
		taken = 0;
		// The changed type also keeps a dodged attack from waking the fighter or setting off a
		// counterattack. The remaining steps run with a damage of 0.
		damageType = DamageType::Dodge;
	}
	if (isImmortal) taken = CutToWhole(std::max(std::min(currentHp() / ImmortalHits, static_cast<float>(taken)), 0.0f));
	// Only skill damage wakes a sleeper, and that hit is increased and rounded up: 11 becomes 13.2
	// and then 14.
	if (damageType == DamageType::Skill && Has(Stat::Sleep)) {
		characterHandler_->ResetTemporaryStat(Stat::Sleep);
		taken = RoundUp(static_cast<float>(taken) * WakeUpFactor);
	}

	const auto lost = static_cast<float>(TakeShieldDamage(taken, dealer, damageType == DamageType::Poison));
	// Raised before the loss is booked, so a passive can still save the fighter. The next line
	// reads the health again: at 20 health, a hit of 30 answered by a heal of 50 leaves 40.
	if (currentHp() - lost <= 0) TriggerPassives(TriggerOnFatalBlow, dealer);
	characterHandler_->currentHp().Set(currentHp() - lost);
	// Must precede `RefreshHealth`, which declares the fighter dead at zero health. The heal can
	// lift it above zero in time.
	ApplyLastWill();
	ApplyCounter(damageType);
	if (critical) TriggerPassives(TriggerOnCritReceived, dealer);

	// Shows the damage before the shield's share is taken off.
	ShowNumber(taken, TraitsOf(skill), damageType, critical, *this);
	DamageVfx();
	RefreshHealth();
	TriggerPassives(TriggerOnDamageReceived, dealer);
	TriggerHealthThresholds(dealer);
}

// Returns the damage that the shield does not absorb.
std::int32_t CharacterWalk::TakeShieldDamage(std::int32_t taken, CharacterWalk* dealer, bool ignoreShield) {
	if (ignoreShield) return taken;
	// Shield break from an opponent wears the shield down before it absorbs anything. If 30 are
	// left after that, a hit of 70 lets 40 through.
	if (dealer && dealer->ally() != ally()) UpdateStat(Stat::Shield, -Truncated(dealer->BattleStat(Stat::ShieldBreak)));
	const float shield = BattleStat(Stat::Shield);
	UpdateStat(Stat::Shield, -static_cast<float>(taken));
	return std::max(CutToWhole(static_cast<float>(taken) - shield), 0);
}

bool CharacterWalk::ApplyBlind() {
	if (BattleStat(Stat::Blind) <= PercentRoll()) return false;
	// A miss uses up a share of the blindness: with 40 and a custom value of 0.5, 20 remain. A
	// roll that does not miss costs nothing.
	UpdateStat(Stat::Blind, -characterHandler_->GetTemporaryStat(Stat::Blind) * statuses.CustomValue(Stat::Blind));
	return true;
}

// The chance comes from the stat's data, because the value of the stat itself is its remaining
// time. A custom value of 0.3 means 30 percent, and dodging does not use the stat up.
bool CharacterWalk::ApplyDodge() { return Has(Stat::Dodge) && PercentRoll() < statuses.CustomValue(Stat::Dodge) * 100; }

void CharacterWalk::ApplyThorns(CharacterWalk* dealer, DamageType damageType) {
	if (damageType != DamageType::Skill || !dealer) return;
	const float thorns = BattleStat(Stat::Thorns);
	if (thorns <= 0) return;
	// Returned with its own damage type and without a skill, so two fighters with thorns do not
	// hurt each other in an endless loop. The dealer can die here, in the middle of its own
	// attack.
	dealer->ChangeHealth(CutToWhole(thorns), nullptr, this, DamageType::Thorns, false);
	UpdateStat(Stat::Thorns, -thorns * statuses.CustomValue(Stat::Thorns));
}

void CharacterWalk::ApplyCounter(DamageType damageType) {
	if (damageType != DamageType::Skill || BattleStat(Stat::CounterAttack) <= PercentRoll()) return;
	const NewCharacterHandler::Skills& skills = characterHandler_->skills();
	// The first skill becomes ready almost at once. The attack itself is left to the normal
	// simulation step.
	if (!skills.empty() && skills.front()) skills.front()->cooldownTimer = CounterCooldown;
}

void CharacterWalk::ApplyLastWill() {
	if (!Has(Stat::LastWill)) return;
	// The custom value is a share of the maximum health: 0.3 of 1000 heals 300. The stat is then
	// removed, so it works once for each time it is given.
	Heal(CutToWhole(statuses.CustomValue(Stat::LastWill) * BattleStat(Stat::HP)), nullptr, true);
	characterHandler_->ResetTemporaryStat(Stat::LastWill);
}

void CharacterWalk::TriggerHealthThresholds(CharacterWalk* dealer) {
	for (const auto& [share, trigger] : HealthThresholds) {
		// At a maximum of 400 the limits are 300, 200 and 100, so a hit that leaves 90 raises all
		// three triggers.
		if (currentHp() <= share * BattleStat(Stat::HP)) TriggerPassives(trigger, dealer);
	}
}

void CharacterWalk::Heal(std::int32_t amount, const CharacterSkillInformation* skill, bool animated) {
	// Limited to the missing health: at 80 of 100, a heal of 50 restores 20. The floating number
	// still shows the full 50.
	const float applied = std::min(BattleStat(Stat::HP) - currentHp(), static_cast<float>(amount));
	// If thorns have killed the attacker during its own hit, life steal must not heal it.
	if (applied <= 0 || dead_) return;
	TriggerPassives(TriggerOnHealingReceived, this);
	characterHandler_->currentHp().Set(currentHp() + Truncated(applied));
	ShowNumber(amount, TraitsOf(skill), DamageType::Heal, false, *this);
	if (animated) PlayHealEffect();
}

void CharacterWalk::ApplyRegeneration() {
	const float regeneration = BattleStat(Stat::Regeneration);
	if (regeneration <= 0) return;
	// A remainder below 1 would heal 0, but still play the reaction to a hit.
	if (regeneration >= 1) ChangeHealth(-CutToWhole(regeneration), nullptr, this, DamageType::Regeneration, false);
	// Runs for a remainder below 1 too, otherwise the stat would linger without effect.
	statuses.UseUpStack(Stat::Regeneration, regeneration);
}

void CharacterWalk::RefreshHealth() {
	// Safe to repeat, since `Die` returns at once for a fighter that is already dead.
	if (currentHp() <= 0) Die();
}

void CharacterWalk::DamageVfx() { animator->SetTrigger(FighterAnimation::Hurt); }

void CharacterWalk::ShowNumber(
	std::int32_t value, Traits traits, DamageType type, bool critical, const CharacterWalk& over) {
	// Skill hits share one number that stays in place while it collects. Other types get a text of
	// their own that moves off immediately.
	const bool collects = type == DamageType::Skill;
	DamageText* text = collects ? damageTextInstance.get() : nullptr;
	if (!text) {
		text = damageTextPrefab.Instantiate(&object()).Find<DamageText>();
		text->object().transform().SetWorldPosition(over.TextPosition() + Scatter());
	}
	text->SetupWithValue(value, traits, *characterHandler_, services_->affinityProvider, type, critical, ally());
	if (!collects) return text->MoveDamageText(ally());
	damageTextInstance = text;
	// Each further hit restarts the wait, so a quick series of hits stays in one number until
	// there is a pause.
	damageTextCollectTime = CollectSeconds;
}

void CharacterWalk::DetatchDamageText(float stepTime) {
	if (!damageTextInstance) return;
	damageTextCollectTime -= stepTime;
	// The reference is cleared as the text departs, so the next hit starts a new number.
	if (damageTextCollectTime <= 0) std::exchange(damageTextInstance, nullptr)->MoveDamageText(ally());
}

// Texts appear over the head so that they do not cover the face, or beside it if the fighter is very tall.
Vector3 CharacterWalk::TextPosition() const {
	constexpr Vector3 overHead{0, 1};
	constexpr Vector3 overBack{-0.3f, 0.6f};
	return vfxParent->transform().world().Point(bodyHeight_ > TallBody ? overBack : overHead);
}

// Created without a parent, so the word does not follow the fighter or vanish with it. The caller
// chooses the wording on the returned text.
SkillText& CharacterWalk::ShowWord() const {
	Object& word = skillTextPrefab.Instantiate(nullptr);
	word.transform().SetPosition(TextPosition() - Scatter());
	return *word.Find<SkillText>();
}

} // namespace critters
