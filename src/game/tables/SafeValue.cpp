/*
 * Logs an exception object, without throwing it, when a table read finds no entry at its index.
 */
#include "game/tables/SafeValue.h"

#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

void ReportUnsafeIndex(std::int64_t index, std::size_t count, const char* caller, int line) {
	// A negative index gets the second message too, just like an empty table.
	const bool isPastEnd = index >= 0 && count > 0;
	AppLogger::Exception(
		Exception(isPastEnd ? Format("Attempting to fetch index out of range: index {0}, max {1}, at {2} : {3}", index,
								  count, caller, line)
							: Format("Attempting to fetch value from empty collection at {0} : {1}", caller, line)));
}

} // namespace critters
