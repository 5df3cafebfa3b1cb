#pragma once

#include "velmora/base/random/Random.h"

#include <cstdint>

namespace critters {

// Weighted random choice of an index in a table of chances in percent. Returns -1 if their sum is below 100 and none is
// selected.
template<class Table>
std::int32_t DrawIndex(const Table& chances) {
	if (chances.empty()) return -1;
	std::int32_t roll = Random::Range(0, 100);
	std::int32_t index = 0;
	for (const auto chance : chances) {
		roll -= static_cast<std::int32_t>(chance);
		if (roll < 0) return index;
		++index;
	}
	return -1;
}

} // namespace critters
