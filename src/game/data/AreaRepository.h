/*
 * Holds areas twice: the list as read, and Prepare's look-up by index.
 */
#pragma once

#include "base/OrderedMap.h"
#include "game/data/AreaData.h"

struct AreaRepository {
	std::vector<std::shared_ptr<AreaData>> areaList;
	OrderedMap<std::int32_t, std::shared_ptr<AreaData>> areas;

	void Prepare();
	void List(Members& m);
};
