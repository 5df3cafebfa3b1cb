#pragma once

#include "game/campaign/DifficultyData.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace critters {

// All difficulties of the campaign.
struct DifficultyRepository {
	std::vector<std::shared_ptr<DifficultyData>> difficultyList;
	OrderedMap<std::int32_t, std::shared_ptr<DifficultyData>> difficulties;

	void Prepare();
	// Rebuilds the list from the lookup table.
	void BakeData();
	void List(Members& m);
};

} // namespace critters
