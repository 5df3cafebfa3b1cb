#pragma once

#include "base/time/DateTime.h"

#include <string>

namespace Velmora {

// Moments as the platform's services write them. A date that says nothing about its time zone is a local one.

constexpr const char* ISODateFormat = "yyyy-MM-ddTHH:mm:ssZ";

// "2025-03-04T05:06:07Z": UTC, without fractions of the second.
std::string ToISO8601String(DateTime date);
// Milliseconds since 1970.
std::int64_t ToTimestamp(DateTime date);

} // namespace Velmora
