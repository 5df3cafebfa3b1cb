/*
 * Puts an attempt's outcome into one text, with the exception's own text last, or nothing there
 * without one.
 */
#include "platform/time/SafeDateTimeClockSyncData.h"

#include "base/text/Format.h"
#include "platform/core/Result.h"

namespace velmora {

std::string SafeDateTimeClockSyncData::ToText() const {
	return Format("SyncData: success = {0}, message = {1}, exception:\n{2}", success, message,
		exceptionData ? TextOf(exceptionData) : std::string());
}

} // namespace velmora
