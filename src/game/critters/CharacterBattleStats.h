#pragma once

#include "base/events/BindableEvent.h"
#include "game/critters/ICharacterStatsProvider.h"
#include "game/critters/StatsAggregator.h"

class ISkillStatProvider;

// The stats of one critter: what it brings into a battle, and what skills and statuses change until the battle is over.
// Whoever fights asks for the battle value, which combines the two.
class CharacterBattleStats : public ICharacterStatsProvider {
public:
	struct ExternalMultiplier {
		float multiplier;
		bool isPercentage;
	};
	using ExternalMultipliers = OrderedMap<CharacterStat, OrderedMap<std::string, ExternalMultiplier>>;

	// As if no limit was given: the stat's own one counts.
	static constexpr std::int32_t NoMaximum = 2147483647;
	static constexpr std::int32_t NoMinimum = 0;

	explicit CharacterBattleStats(const ISkillStatProvider& skillStats) : skillStats(skillStats) {}

	IEventBinder<float>& maxHp() const { return maxHp_; }
	// Set by whoever hurts or heals.
	IBindableEvent<float>& currentHp() const { return currentHp_; }

	// Out of battle.
	const CharacterStats& stats() const { return stats_; }
	std::int32_t GetCharacterOriginalStat(CharacterStat stat) const;

	// What the battle has changed: for a status its rest or count, for others the amount that is added.
	const OrderedMap<CharacterStat, float>& characterTemporaryStats() const { return temporaryStats; }
	// Counts up with every change of them, for whoever would otherwise look through all of them each frame.
	std::uint32_t temporaryStatsVersion() const { return temporaryStatsVersion_; }
	float GetTemporaryStat(CharacterStat stat) const;
	bool HasStatApplied(CharacterStat stat) const { return GetTemporaryStat(stat) != 0; }

	// Both together, with the quarter that statuses such as Strength give or take.
	float GetCharacterBattleStat(CharacterStat stat) const;
	float GetBattleStat(CharacterStat stat) const final { return GetCharacterBattleStat(stat); }
	float GetModifier(CharacterStat stat) const;

	// Adds to a temporary stat, or sets it, within its limits. Of two durations of a status the longer one stays. A
	// random buff or debuff becomes a stat that is drawn.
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
	// What one random buff or debuff turns into; it is used up by that.
	StatChange GenerateAndConsumeRandomStat(CharacterStat stat);
	std::int32_t GetDebuffCount() const;
	// Ends so many harmful statuses, chosen at random.
	void CleanseTemporaryStatDebuffs(std::int32_t amount = 1);

	// Replaces the HP stat, modifiers included, until the stats are next recalculated, and heals fully.
	void OverrideHp(std::int32_t hp);
	void UpdateMaxHp();
	// Carries the share of health over to the health that the critter has out of battle.
	void UpdateCurrentHp();
	// A fifth of its health.
	void OffBattleHeal();

	// How much shorter cooldowns are: 0 at a speed of 100, at most half, at least half longer.
	float CooldownMultiplier() const;
	float BerserkDamageBonus() const;
	// All that strengthens skills of these traits.
	float GetEnhancementStat(Traits traits) const;

	// Noted for whoever made the critter. No stat is computed from it.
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
	// Of the health in battle. None is left of none.
	float HealthShare() const;

	const ISkillStatProvider& skillStats;
	OrderedMap<CharacterStat, float> temporaryStats;
	std::uint32_t temporaryStatsVersion_ = 0;
	ExternalMultipliers externalMultipliers;
};
