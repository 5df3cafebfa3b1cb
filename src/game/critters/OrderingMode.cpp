/*
 * Maps each ordering mode to the text key of its label through an array indexed by the enum's
 * value.
 */
#include "game/critters/OrderingMode.h"

#include "velmora/base/Exception.h"

#include <array>

namespace critters {

std::string ToFilterNameKey(OrderingMode mode) {
	constexpr std::array keys{"rank_ordering_label", "level_ordering_label", "rarity_ordering_label",
		"dex_number_ordering_label", "has_reward_to_collect_ordering_label", "known_ordering_label"};
	// The keys must stay in the enum's order. A negative value turns into a huge index here, so
	// the single check below rejects it too.
	const auto index = static_cast<std::size_t>(mode);
	if (index >= keys.size()) throw ArgumentException("orderingMode: " + NameOf(mode) + " has no name");
	return keys[index];
}

} // namespace critters
