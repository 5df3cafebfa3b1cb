/*
 * Formats the result of a synchronization as text; without a stored exception, the part after
 * "exception:" stays empty.
 */
#include "velmora/platform/time/SafeDateTimeClockSyncData.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

std::string SafeDateTimeClockSyncData::ToText() const {
	return Format("SyncData: success = {0}, message = {1}, exception:\n{2}", success, message,
		exceptionData ? TextOf(exceptionData) : std::string());
}

} // namespace velmora
