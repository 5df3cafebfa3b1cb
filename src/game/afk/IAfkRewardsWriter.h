#pragma once

#include "game/afk/IAfkRewardsReader.h"

namespace critters {

class InventoryStorage;

// Changes the idle rewards that the screens show.
class IAfkRewardsWriter : public IAfkRewardsReader {
public:
	virtual void SetCache(const InventoryStorage& storage) = 0;
	virtual void SetRewardsCollected() = 0;
};

} // namespace critters
