#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// All stats and statuses of a critter. The numeric values are stored in saves and data, so they must not change. Loops
// over all stats use ascending order.
ENUM_OF(std::uint32_t, CharacterStat, None, Attack, Defense, HP, CriticalChance, CriticalDamage, Accuracy, Resistance,
	Speed, LifeSteal, CounterAttack, Heal, Destruction, Berserk, Shield, Burn, Regeneration, Dodge, Slow, Blind,
	ShieldBreak, Thorns, Strength, Weakness, Frailty, Sturdiness, Poison, Haste, SameTraitKnowledge, Reflection, Doom,
	Charge, Sharpness, Invulnerability, Confusion, Dullness, Fatigue, Fury, Stun, ForcefulStrike, Sleep, LastWill,
	BonusSize, Vampirism, Dexterity, Disruption, Resilience, Exposure, BurnResistance, PoisonResistance, DoomResistance,
	SlowResistance, StunResistance, ConfusionResistance, SleepResistance, DarkEnhancement, FireEnhancement,
	ElectricEnhancement, GrassEnhancement, LightEnhancement, WaterEnhancement, AirEnhancement, RockEnhancement,
	BruteEnhancement, SpikeEnhancement, Dash, Enrage, Multicast, RandomBuff, Cleanse, RandomDebuff, StunAttack,
	PoisonAttack);

bool IsPercentage(CharacterStat stat);
// True for statuses whose value is a duration or a count, not a magnitude.
bool IsBoolean(CharacterStat stat);
// Whether changing the stat by this value is good for the critter.
bool IsBuff(CharacterStat stat, float value);
bool CanCrit(CharacterStat stat);
bool IsIntegerOnly(CharacterStat stat);
bool IsAlwaysHidden(CharacterStat stat);
bool IsHiddenFromTraitList(CharacterStat stat);
bool IsHiddenFromHealthBar(CharacterStat stat);

// "%" for percentages, otherwise empty. Shown behind the value.
std::string AdditionalPresentationText(CharacterStat stat);
// Throw ArgumentException for stats that are never shown by name.
std::string ToLocalizationNameKey(CharacterStat stat);
std::string ToLocalizationShortNameKey(CharacterStat stat);

// Sets every stat but None to 0.
void Prepare(OrderedMap<CharacterStat, float>& stats);

} // namespace critters
