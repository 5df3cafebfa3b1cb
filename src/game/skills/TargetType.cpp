/*
 * Gives a target mask a localization key or a readable English name. Both functions treat
 * PositionalAlly like Allies, so the two cannot be told apart in the result.
 */
#include "game/skills/TargetType.h"

#include <cctype>

namespace critters {

std::string ToLocalizationKey(TargetType target) {
	using enum TargetType;
	// The cases compare the whole mask, not single bits. Allies with the extra bit Burn, for
	// example, matches no case and gives an empty key.
	switch (target) {
	case Allies:
	case PositionalAlly: return "allies_target_type";
	case Enemies: return "enemies_target_type";
	case TwoRandomAllies: return "two_random_allies_target_type";
	case TwoRandomEnemies: return "two_random_enemies_target_type";
	case ThreeRandomEnemies: return "three_random_enemies_target_type";
	case Self: return "self_target_type";
	case DefaultEnemy: return "main_enemy_target_type";
	case AllAllies: return "all_allies_target_type";
	case AllEnemies: return "all_enemies_target_type";
	case PartyLeader: return "party_leader_target_type";
	case EnemyLeader: return "enemy_leader_target_type";
	case RandomAlly: return "random_ally_target_type";
	case RandomEnemy: return "random_enemy_target_type";
	case NearestAlly: return "nearest_ally_target_type";
	case NearestEnemy: return "nearest_enemy_target_type";
	case FarthestAlly: return "farthest_ally_target_type";
	case FarthestEnemy: return "farthest_enemy_target_type";
	case LowestHealthAlly: return "lowest_health_ally_target_type";
	case LowestHealthEnemy: return "lowest_health_enemy_target_type";
	case HighestHealthAlly: return "highest_health_ally_target_type";
	case HighestHealthEnemy: return "highest_health_enemy_target_type";
	default: return "";
	}
}

std::string GetTargetTypeName(TargetType target) {
	const std::string name = NameOf(target == TargetType::PositionalAlly ? TargetType::Allies : target);
	std::string words;
	for (const char letter : name) {
		// A space goes only between a lower-case and an upper-case letter: "LowestHealthEnemy"
		// becomes "Lowest Health Enemy", while "HP" stays together. The check for empty words
		// comes first because back() needs at least one letter.
		if (!words.empty() && std::islower(words.back()) && std::isupper(letter)) words += ' ';
		words += letter;
	}
	return words;
}

} // namespace critters
