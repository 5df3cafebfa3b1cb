#include "velmora/platform/core/DateExtensions.h"

#include "velmora/base/text/Format.h"

namespace velmora {

std::string ToISO8601String(DateTime date) { return Format("{0:" + std::string(ISODateFormat) + "}", date.ToUtc()); }

std::int64_t ToTimestamp(DateTime date) { return date.ToUtc().unixMilliseconds(); }

} // namespace velmora
