/*
 * Answers yes-or-no questions about stats from constant membership tables and builds their
 * localization keys. Each table is a StatClass, an array of flags indexed by the numeric value of
 * the stat, and the public functions mostly just look a stat up in one or combine several. The key
 * functions check their table first and throw for a stat that has no such text.
 */
#include "game/critters/CharacterStat.h"

#include "velmora/base/Exception.h"

#include <array>
#include <cctype>

namespace critters {

namespace {

using enum CharacterStat;

// One more than the highest value, PoisonAttack = 72. It has to grow with the enum: Has returns
// false for any stat beyond it.
constexpr std::size_t StatCount = 73;

// A set of stats, built from single values and ranges.
class StatClass {
public:
	// The tables are constexpr, so a stat outside the array stops the build instead of writing out
	// of bounds.
	constexpr StatClass(std::initializer_list<CharacterStat> stats) {
		for (const CharacterStat stat : stats) members[static_cast<std::size_t>(stat)] = true;
	}
	// Returns a copy with all stats from first to last added, both included. The range follows the
	// numeric order of the enum, so a value inserted between the two would join the set.
	constexpr StatClass With(CharacterStat first, CharacterStat last) const {
		StatClass more = *this;
		for (auto stat = static_cast<std::size_t>(first); stat <= static_cast<std::size_t>(last); ++stat) {
			more.members[stat] = true;
		}
		return more;
	}
	constexpr bool Has(CharacterStat stat) const {
		const auto index = static_cast<std::size_t>(stat);
		return index < members.size() && members[index];
	}

private:
	std::array<bool, StatCount> members{};
};

constexpr StatClass Percentages = StatClass{CriticalChance, CriticalDamage, LifeSteal, CounterAttack, Heal, Destruction,
	Berserk, SameTraitKnowledge, Reflection, BonusSize, StunAttack, PoisonAttack}
									  .With(BurnResistance, SpikeEnhancement);

constexpr StatClass Booleans{Dodge, Slow, Blind, Strength, Weakness, Frailty, Sturdiness, Haste, Sharpness,
	Invulnerability, Confusion, Dullness, Fatigue, Fury, Stun, ForcefulStrike, Sleep, LastWill, Vampirism, Dexterity,
	Disruption, Resilience, Exposure, RandomBuff, RandomDebuff};

constexpr StatClass Buffs{Attack, Defense, HP, CriticalChance, CriticalDamage, Accuracy, Resistance, Speed, LifeSteal,
	CounterAttack, Heal, Berserk, Shield, Regeneration, Dodge, ShieldBreak, Thorns, Strength, Sturdiness, Haste,
	SameTraitKnowledge, Reflection, Charge, Sharpness, Invulnerability, Fury, ForcefulStrike, LastWill, Vampirism,
	Dexterity, Resilience, Enrage, Multicast};

constexpr StatClass CriticalHits{Shield, Burn, Regeneration, Poison, Doom};

constexpr StatClass WholeNumbers{HP, CriticalChance, CriticalDamage, Accuracy, Resistance, Speed, LifeSteal};

constexpr StatClass Hidden = StatClass{Berserk, Charge, BonusSize, Dash, RandomBuff, Cleanse, RandomDebuff}.With(
	BurnResistance, SpikeEnhancement);

constexpr StatClass HiddenFromTraitList{Enrage, Multicast, RandomBuff, Cleanse};

constexpr StatClass WithPercentSign = StatClass{CriticalChance, BonusSize}.With(BurnResistance, SleepResistance);

// Leaves out None, Dash, Enrage, StunAttack and PoisonAttack.
constexpr StatClass Named = StatClass{}.With(Attack, SpikeEnhancement).With(Multicast, RandomDebuff);

// Leaves out None, Vampirism to Exposure, and Dash to RandomDebuff.
constexpr StatClass ShortlyNamed =
	StatClass{StunAttack, PoisonAttack}.With(Attack, BonusSize).With(BurnResistance, SpikeEnhancement);

// Converts to snake case, for example critical_chance or shield_break.
std::string WordsOf(CharacterStat stat) {
	// These two keys differ from what the general rule gives, life_steal and same_trait_knowledge.
	if (stat == LifeSteal) return "lifesteal";
	if (stat == SameTraitKnowledge) return "trait_knowledge";
	const std::string name = NameOf(stat);
	std::string words;
	for (std::size_t i = 0; i < name.size(); ++i) {
		// An underscore goes only between a lower-case and an upper-case letter, so HP becomes hp,
		// not h_p.
		if (i > 0 && std::isupper(name[i]) && std::islower(name[i - 1])) words += '_';
		words += static_cast<char>(std::tolower(name[i]));
	}
	return words;
}

std::string TextKey(CharacterStat stat, const StatClass& allowed, const char* ending) {
	if (!allowed.Has(stat)) throw ArgumentException("stat: " + NameOf(stat) + " has no such name");
	return "stat_" + WordsOf(stat) + ending;
}

} // namespace

bool IsPercentage(CharacterStat stat) { return Percentages.Has(stat); }
bool IsBoolean(CharacterStat stat) { return Booleans.Has(stat); }
// Zero counts as good for a stat in Buffs but not for the others: Attack 0 is a buff, Burn 0 is
// not, Burn -1 is.
bool IsBuff(CharacterStat stat, float value) { return Buffs.Has(stat) ? value >= 0 : value < 0; }
bool CanCrit(CharacterStat stat) { return CriticalHits.Has(stat); }
bool IsIntegerOnly(CharacterStat stat) { return WholeNumbers.Has(stat); }
bool IsAlwaysHidden(CharacterStat stat) { return Hidden.Has(stat); }

bool IsHiddenFromTraitList(CharacterStat stat) {
	return HiddenFromTraitList.Has(stat) || IsAlwaysHidden(stat) || IsBoolean(stat);
}

bool IsHiddenFromHealthBar(CharacterStat stat) {
	return stat == StunAttack || stat == PoisonAttack || IsAlwaysHidden(stat);
}

std::string AdditionalPresentationText(CharacterStat stat) { return WithPercentSign.Has(stat) ? "%" : ""; }
std::string ToLocalizationNameKey(CharacterStat stat) { return TextKey(stat, Named, "_name"); }
std::string ToLocalizationShortNameKey(CharacterStat stat) { return TextKey(stat, ShortlyNamed, "_shortname"); }

void Prepare(OrderedMap<CharacterStat, float>& stats) {
	for (const EnumInfo::Value& each : EnumInfoOf<CharacterStat>().values()) {
		// Also overwrites values that are already in the map.
		if (each.value != 0) stats.Set(static_cast<CharacterStat>(each.value), 0);
	}
}

} // namespace critters
