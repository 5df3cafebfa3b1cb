#pragma once

#include "base/time/DateTime.h"

#include <optional>

// A feature that gives the player something for free at certain times.
class IFreeOffers {
public:
	virtual ~IFreeOffers() = default;
	// When the next one can be taken, in UTC.
	virtual std::optional<DateTime> GetNextAvailableFreeProduct() = 0;
};
