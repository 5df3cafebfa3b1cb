#include "game/critters/CharacterBattleStats.h"

#include "game/skills/SkillStatManager.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/random/RandomChoice.h"

#include <algorithm>
#include <cmath>

namespace critters {

namespace {

using enum CharacterStat;

constexpr float StatusModifier = 0.25f;
constexpr float VampirismModifier = 0.15f;
constexpr float OffBattleHealShare = 0.2f;

// The two statuses that raise and lower a stat.
struct StatusPair {
	CharacterStat stat;
	CharacterStat raising;
	CharacterStat lowering;
};
constexpr StatusPair StatusPairs[] = {{Attack, Strength, Weakness}, {Defense, Sturdiness, Frailty},
	{CriticalChance, Sharpness, Dullness}, {CriticalDamage, Fury, Fatigue}, {Accuracy, Dexterity, Disruption},
	{Resistance, Resilience, Exposure}};

// The order matters, since floating-point sums depend on it.
constexpr std::pair<Traits, CharacterStat> Enhancements[] = {{Traits::Fire, FireEnhancement},
	{Traits::Grass, GrassEnhancement}, {Traits::Electric, ElectricEnhancement}, {Traits::Light, LightEnhancement},
	{Traits::Dark, DarkEnhancement}, {Traits::Air, AirEnhancement}, {Traits::Rock, RockEnhancement},
	{Traits::Brute, BruteEnhancement}, {Traits::Spike, SpikeEnhancement}, {Traits::Water, WaterEnhancement}};

bool IsDebuff(CharacterStat stat, float value) { return value != 0 && !IsBuff(stat, value); }

CharacterStat GetRandomStatus(bool isBuff) {
	std::vector<CharacterStat> statuses = ValuesOf<CharacterStat>();
	std::erase_if(statuses, [isBuff](CharacterStat stat) { return !IsBoolean(stat) || IsBuff(stat, 1) != isBuff; });
	return Choose(statuses);
}

} // namespace

std::int32_t CharacterBattleStats::GetCharacterOriginalStat(CharacterStat stat) const {
	const StatsAggregator* aggregator = stats_.Find(stat);
	return aggregator ? aggregator->value() : 0;
}

float CharacterBattleStats::GetTemporaryStat(CharacterStat stat) const { return temporaryStats.ValueOr(stat, 0); }

void CharacterBattleStats::SetTemporaryStat(CharacterStat stat, float value) {
	temporaryStats.Set(stat, value);
	++temporaryStatsVersion_;
}

float CharacterBattleStats::GetModifier(CharacterStat stat) const {
	if (stat == LifeSteal) return HasStatApplied(Vampirism) ? VampirismModifier : 0;
	for (const StatusPair& pair : StatusPairs) {
		if (pair.stat != stat) continue;
		const float raised = HasStatApplied(pair.raising) ? StatusModifier : 0;
		return HasStatApplied(pair.lowering) ? raised - StatusModifier : raised;
	}
	return 0;
}

float CharacterBattleStats::GetCharacterBattleStat(CharacterStat stat) const {
	const float value = static_cast<float>(GetCharacterOriginalStat(stat)) + GetTemporaryStat(stat);
	const float modifier = GetModifier(stat);
	return IsPercentage(stat) ? value + modifier : value * (1 + modifier);
}

void CharacterBattleStats::UpdateTemporaryStat(
	CharacterStat stat, float valueAdded, std::int32_t maxValue, std::int32_t minValue, bool set) {
	if (stat == RandomBuff || stat == RandomDebuff) {
		const StatChange drawn = GenerateAndConsumeRandomStat(stat);
		stat = drawn.stat;
		valueAdded = drawn.value;
	}
	const float current = GetTemporaryStat(stat);
	if (IsBoolean(stat) && valueAdded > 0) {
		if (valueAdded <= current) return;
		set = true;
	}
	if (const SkillStatData* limits = skillStats.GetSkillStat(stat)) {
		if (minValue == NoMinimum) minValue = limits->minValue;
		if (maxValue == NoMaximum && limits->maxValue != 0) maxValue = limits->maxValue;
	}
	const float value = set ? valueAdded : current + valueAdded;
	SetTemporaryStat(stat, std::min(std::max(value, static_cast<float>(minValue)), static_cast<float>(maxValue)));
	if (stat == HP) UpdateMaxHp();
}

void CharacterBattleStats::ResetTemporaryStats() {
	Prepare(temporaryStats);
	++temporaryStatsVersion_;
	UpdateCurrentHp();
	UpdateMaxHp();
}

CharacterStat CharacterBattleStats::GetRandomStatWithOdds(bool isBuff) const {
	const auto odds = isBuff ? &SkillStatData::randomBuffOdds : &SkillStatData::randomDebuffOdds;
	std::vector<const SkillStatData*> candidates;
	float sum = 0;
	for (const std::shared_ptr<SkillStatData>& row : skillStats.GetSkillStatList()) {
		if ((*row).*odds <= 0) continue;
		candidates.push_back(row.get());
		sum += (*row).*odds;
	}
	if (candidates.empty()) return GetRandomStatus(isBuff);
	const float drawn = Random::Range(0.0f, sum);
	float passed = 0;
	for (const SkillStatData* row : candidates) {
		passed += row->*odds;
		if (passed >= drawn) return row->stat;
	}
	return candidates.back()->stat;
}

CharacterBattleStats::StatChange CharacterBattleStats::GenerateAndConsumeRandomStat(CharacterStat stat) {
	if (stat != RandomBuff && stat != RandomDebuff) return {stat, 0};
	const CharacterStat drawn = GetRandomStatWithOdds(stat == RandomBuff);
	SetTemporaryStat(stat, GetTemporaryStat(stat) - 1);
	const SkillStatData* row = skillStats.GetSkillStat(drawn);
	return {drawn, row ? row->defaultValue : 0};
}

std::int32_t CharacterBattleStats::GetDebuffCount() const {
	return static_cast<std::int32_t>(
		std::ranges::count_if(temporaryStats, [](const auto& each) { return IsDebuff(each.key, each.value); }));
}

void CharacterBattleStats::CleanseTemporaryStatDebuffs(std::int32_t amount) {
	std::vector<CharacterStat> debuffs;
	for (const auto& [stat, value] : temporaryStats) {
		if (IsBoolean(stat) && IsDebuff(stat, value)) debuffs.push_back(stat);
	}
	Shuffle(debuffs);
	for (const CharacterStat stat : debuffs) {
		if (amount-- <= 0) return;
		ResetTemporaryStat(stat);
	}
}

void CharacterBattleStats::OverrideHp(std::int32_t hp) {
	stats_[HP] = {};
	stats_[HP].UpdateCharacter(hp);
	UpdateMaxHp();
	currentHp_.Set(maxHp_.value());
}

void CharacterBattleStats::UpdateMaxHp() { maxHp_.Set(GetCharacterBattleStat(HP)); }

float CharacterBattleStats::HealthShare() const {
	const float whole = GetCharacterBattleStat(HP);
	return whole > 0 ? currentHp_.value() / whole : 0;
}

void CharacterBattleStats::UpdateCurrentHp() {
	currentHp_.Set(std::clamp(HealthShare(), 0.0f, 1.0f) * static_cast<float>(GetCharacterOriginalStat(HP)));
}

void CharacterBattleStats::OffBattleHeal() {
	const float whole = static_cast<float>(GetCharacterOriginalStat(HP));
	currentHp_.Set(std::min(currentHp_.value() + OffBattleHealShare * whole, whole));
}

float CharacterBattleStats::CooldownMultiplier() const {
	// The single-precision exp of the standard library differs between platforms. The rounded double result does not.
	const float slowness = static_cast<float>(
		std::exp(static_cast<double>((GetCharacterBattleStat(Speed) - 100) / -50)));
	return (1 - std::min(slowness, 2.0f)) * 0.5f;
}

float CharacterBattleStats::BerserkDamageBonus() const {
	return std::min(GetCharacterBattleStat(Berserk) * (HealthShare() * 100), 50.0f);
}

float CharacterBattleStats::GetEnhancementStat(Traits traits) const {
	float sum = 0;
	for (const auto& [trait, stat] : Enhancements) {
		if (HasFlag(traits, trait)) sum += GetCharacterBattleStat(stat);
	}
	return sum;
}

void CharacterBattleStats::AddStatsMultiplier(
	CharacterStat stat, const std::string& id, float multiplier, bool isPercentage) {
	externalMultipliers[stat].Set(id, {multiplier, isPercentage});
}

void CharacterBattleStats::RemoveStatsMultiplier(CharacterStat stat, const std::string& id) {
	if (auto* multipliers = externalMultipliers.Find(stat)) multipliers->Remove(id);
}

} // namespace critters
