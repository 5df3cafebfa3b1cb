#pragma once

#include "velmora/base/time/DateTime.h"

#include <string>

namespace velmora {

// ISO 8601 and Unix time for dates that go to the platform's services. A date without a time zone is taken as local
// time.

constexpr const char* ISODateFormat = "yyyy-MM-ddTHH:mm:ssZ";

// "2025-03-04T05:06:07Z": UTC, without fractions of the second.
std::string ToISO8601String(DateTime date);
// Unix time in milliseconds.
std::int64_t ToTimestamp(DateTime date);

} // namespace velmora
