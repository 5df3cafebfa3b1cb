#include "game/equipment/CharacterItemEffect.h"

#include <array>

namespace critters {

std::string ToLocalizationKey(CharacterItemEffect effect) {
	constexpr std::array keys{"Undefined", "flat_attack_effect", "attack_percentage_effect", "flat_defense_effect",
		"defense_percentage_effect", "flat_health_effect", "health_percentage_effect", "flat_critical_chance_effect",
		"critical_chance_percentage_effect", "flat_critical_damage_effect", "critical_damage_percentage_effect",
		"flat_resistance_effect", "resistance_percentage_effect", "flat_accuracy_effect", "accuracy_percentage_effect",
		"flat_speed_effect", "speed_percentage_effect", "flat_life_steal_effect", "life_steal_percentage_effect"};
	const auto index = static_cast<std::size_t>(effect);
	return keys[index < keys.size() ? index : 0];
}

} // namespace critters
