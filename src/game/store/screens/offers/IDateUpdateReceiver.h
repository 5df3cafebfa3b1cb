#pragma once

#include "velmora/base/time/DateTime.h"

namespace critters {

// A part of a screen that is updated with the current time once a second.
class IDateUpdateReceiver {
public:
	virtual ~IDateUpdateReceiver() = default;

	virtual void UpdateDate(DateTime now) = 0;
};

} // namespace critters
