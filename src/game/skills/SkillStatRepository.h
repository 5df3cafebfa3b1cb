#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace velmora {
class Members;
}

namespace critters {

// The limits and the default for one stat that skills can change.
struct SkillStatData {
	CharacterStat stat{};
	std::int32_t minValue = 0;
	std::int32_t maxValue = 0;
	float customValue = 0;
	float defaultValue = 0;
	float randomBuffOdds = 0;
	float randomDebuffOdds = 0;

	void List(Members& m);
};

// The limits for all stats.
struct SkillStatRepository {
	std::vector<std::shared_ptr<SkillStatData>> skillStatsList;
	OrderedMap<CharacterStat, std::shared_ptr<SkillStatData>> skillStats;

	void Prepare();
	// Rebuilds the list from the map.
	void UpdateList();
	void List(Members& m);
};

} // namespace critters
