#pragma once

#include "base/Enum.h"
#include "base/collections/OrderedMap.h"

// Every quantity that a critter has or suffers in battle. The numbers stand in saves and data; going through all stats
// means by ascending number.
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
// A status that has a duration or a count in place of a size.
bool IsBoolean(CharacterStat stat);
// Whether a change of the stat by that value helps the critter.
bool IsBuff(CharacterStat stat, float value);
bool CanCrit(CharacterStat stat);
bool IsIntegerOnly(CharacterStat stat);
bool IsAlwaysHidden(CharacterStat stat);
bool IsHiddenFromTraitList(CharacterStat stat);
bool IsHiddenFromHealthBar(CharacterStat stat);

// "%" or nothing, to stand behind the value.
std::string AdditionalPresentationText(CharacterStat stat);
// Some stats are never named; they throw ArgumentException.
std::string ToLocalizationNameKey(CharacterStat stat);
std::string ToLocalizationShortNameKey(CharacterStat stat);

// Sets every stat but None to 0.
void Prepare(OrderedMap<CharacterStat, float>& stats);
