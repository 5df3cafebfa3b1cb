#pragma once

#include "game/critters/ICharacterStatsProvider.h"
#include "game/critters/StatsAggregator.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

class ISkillStatProvider;

// The stats of one critter in battle. It combines the stats that the critter brings with temporary stats, which skills
// and statuses change until the battle ends. Formulas use the battle stat, which includes both.
class CharacterBattleStats : public ICharacterStatsProvider {
public:
	struct ExternalMultiplier {
		float multiplier;
		bool isPercentage;
	};
	using ExternalMultipliers = OrderedMap<CharacterStat, OrderedMap<std::string, ExternalMultiplier>>;

	// Means that no limit is given; the stat's own limit applies.
	static constexpr std::int32_t NoMaximum = 2147483647;
	static constexpr std::int32_t NoMinimum = 0;

	explicit CharacterBattleStats(const ISkillStatProvider& skillStats) : skillStats(skillStats) {}

	IEventBinder<float>& maxHp() const { return maxHp_; }
	// Set directly by whoever damages or heals the critter.
	IBindableEvent<float>& currentHp() const { return currentHp_; }

	// The stats outside of battles.
	const CharacterStats& stats() const { return stats_; }
	std::int32_t GetCharacterOriginalStat(CharacterStat stat) const;

	// The changes of the present battle. For a status the value is its remaining duration or its stack, for other stats
	// the amount that is added.
	const OrderedMap<CharacterStat, float>& characterTemporaryStats() const { return temporaryStats; }
	// A version number that grows with every change, so that others can detect changes without comparing all stats.
	std::uint32_t temporaryStatsVersion() const { return temporaryStatsVersion_; }
	float GetTemporaryStat(CharacterStat stat) const;
	bool HasStatApplied(CharacterStat stat) const { return GetTemporaryStat(stat) != 0; }

	// The original stat plus the temporary one. Statuses such as Strength add or subtract a quarter.
	float GetCharacterBattleStat(CharacterStat stat) const;
	float GetBattleStat(CharacterStat stat) const final { return GetCharacterBattleStat(stat); }
	float GetModifier(CharacterStat stat) const;

	// Adds to a temporary stat, or replaces it with `set`, within the limits. When a status with a duration is applied
	// again, the longer duration applies. A random buff or debuff selects a random stat.
	void UpdateTemporaryStat(CharacterStat stat, float valueAdded, std::int32_t maxValue = NoMaximum,
		std::int32_t minValue = NoMinimum, bool set = false);
	void ResetTemporaryStat(CharacterStat stat) { SetTemporaryStat(stat, 0); }
	void ResetTemporaryStats();

	struct StatChange {
		CharacterStat stat;
		float value;
	};
	CharacterStat GetRandomBuffStat() const { return GetRandomStatWithOdds(true); }
	CharacterStat GetRandomDebuffStat() const { return GetRandomStatWithOdds(false); }
	// Selects the stat for one random buff or debuff, and removes that random effect.
	StatChange GenerateAndConsumeRandomStat(CharacterStat stat);
	std::int32_t GetDebuffCount() const;
	// Removes debuffs, chosen at random.
	void CleanseTemporaryStatDebuffs(std::int32_t amount = 1);

	// Replaces the HP stat including its modifiers until the next recalculation, and restores full health.
	void OverrideHp(std::int32_t hp);
	void UpdateMaxHp();
	// Converts the health to the maximum outside of battles, keeping its percentage.
	void UpdateCurrentHp();
	// Heals a fifth of the maximum health.
	void OffBattleHeal();

	// The fraction by which cooldowns become shorter: 0 at speed 100, at most 0.5. It can fall to -0.5, which makes
	// them longer.
	float CooldownMultiplier() const;
	float BerserkDamageBonus() const;
	// The sum of all enhancements for skills with these traits.
	float GetEnhancementStat(Traits traits) const;

	// Stored for the creator of the critter. No stat depends on it.
	void AddStatsMultiplier(CharacterStat stat, const std::string& id, float multiplier, bool isPercentage);
	void RemoveStatsMultiplier(CharacterStat stat, const std::string& id);
	const ExternalMultipliers& externalStatsMultipliers() const { return externalMultipliers; }

protected:
	CharacterStats stats_;
	mutable BindableEvent<float> maxHp_;
	mutable BindableEvent<float> currentHp_;

private:
	void SetTemporaryStat(CharacterStat stat, float value);
	CharacterStat GetRandomStatWithOdds(bool isBuff) const;
	// The fraction of the battle's maximum health. 0 if that maximum is 0.
	float HealthShare() const;

	const ISkillStatProvider& skillStats;
	OrderedMap<CharacterStat, float> temporaryStats;
	std::uint32_t temporaryStatsVersion_ = 0;
	ExternalMultipliers externalMultipliers;
};

} // namespace critters
