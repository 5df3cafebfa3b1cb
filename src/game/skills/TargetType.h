#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The targets of a skill, as a bit mask. The named combinations are those that skills use.
ENUM_OF(std::uint32_t, TargetType, Undefined, Allies = 1, Enemies = 2, PlusOne = 4, PlusTwo = 8, Main = 16, All = 32,
	Leader = 64, Lowest = 128, Highest = 256, Random = 512, Distance = 1024, Attack = 2048, Defense = 4096, HP = 8192,
	CriticalChance = 16384, CriticalDamage = 32768, Accuracy = 65536, Resistance = 131072, Speed = 262144,
	Burn = 524288, Positional = 1048576, Doom = 2097152, TriggerTarget = 4194304,

	Self = Allies | Main, RandomAlly = Allies | Random, TwoRandomAllies = Allies | PlusOne,
	NearestAlly = Allies | Lowest | Distance, FarthestAlly = Allies | Highest | Distance, AllAllies = Allies | All,
	PartyLeader = Allies | Leader, LowestHealthAlly = Allies | Lowest | HP, HighestHealthAlly = Allies | Highest | HP,
	PositionalAlly = Allies | Positional,

	DefaultEnemy = Enemies | Main, RandomEnemy = Enemies | Random, NearestEnemy = Enemies | Lowest | Distance,
	FarthestEnemy = Enemies | Highest | Distance, AllEnemies = Enemies | All, EnemyLeader = Enemies | Leader,
	LowestHealthEnemy = Enemies | Lowest | HP, HighestHealthEnemy = Enemies | Highest | HP,
	TwoRandomEnemies = Enemies | PlusOne, ThreeRandomEnemies = Enemies | PlusTwo);
ENUM_FLAGS(TargetType);

// Empty for masks that have no name.
std::string ToLocalizationKey(TargetType target);
// For example "Lowest Health Enemy".
std::string GetTargetTypeName(TargetType target);

} // namespace critters
