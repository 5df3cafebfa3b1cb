#pragma once

#include <cstdint>
#include <string>

namespace critters {

// Identifies one level of one dungeon.
struct DungeonLevelId {
	std::string dungeonId;
	std::int32_t difficulty = 0;
	std::int32_t level = 0;

	bool operator==(const DungeonLevelId&) const = default;
};

} // namespace critters
