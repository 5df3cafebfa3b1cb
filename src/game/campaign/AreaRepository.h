#pragma once

#include "game/campaign/AreaData.h"
#include "velmora/base/collections/OrderedMap.h"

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
