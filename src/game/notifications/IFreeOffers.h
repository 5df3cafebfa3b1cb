#pragma once

#include "velmora/base/time/DateTime.h"

#include <optional>

namespace critters {

// A feature that offers the player something free at certain times.
class IFreeOffers {
public:
	virtual ~IFreeOffers() = default;
	// When the next free product is available, in UTC.
	virtual std::optional<DateTime> GetNextAvailableFreeProduct() = 0;
};

} // namespace critters
