#pragma once

#include "base/collections/OrderedMap.h"
#include "game/campaign/AreaData.h"

namespace critters {

// All areas of the campaign.
struct AreaRepository {
	std::vector<std::shared_ptr<AreaData>> areaList;
	OrderedMap<std::int32_t, std::shared_ptr<AreaData>> areas;

	void Prepare();
	// Rebuilds the list from the lookup table, and numbers the waves of each level.
	void BakeData();
	void List(Members& m);
};

} // namespace critters
