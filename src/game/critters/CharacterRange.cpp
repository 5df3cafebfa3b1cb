/*
 * Picks the label key; a range with the Ranged flag, even Any, counts as ranged.
 */
#include "game/critters/CharacterRange.h"

namespace critters {

std::string ToLocalizationKey(CharacterRange range) {
	if (range == CharacterRange::None) return "-";
	return HasFlag(range, CharacterRange::Ranged) ? "ranged_label" : "melee_label";
}

} // namespace critters
