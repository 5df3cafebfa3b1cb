#pragma once

#include "velmora/base/time/TimeSpan.h"

#include <string>

namespace critters {

// The time left, such as "03:12:45", or "6d : 3h" from a day on. Negative times are shown as zero.
std::string CountdownText(TimeSpan left);
// For narrow places, such as "3h 12m" from an hour on, "12:45" below.
std::string ShortCountdownText(TimeSpan left);

} // namespace critters
