/*
 * Turns the exception held by the calling catch block into a status code, keeping cancellations
 * out of the error log.
 */
#include "game/requests/Answer.h"

#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"

namespace critters {

std::int32_t CodeOfCurrentFailure() {
	const std::exception_ptr failure = std::current_exception();
	if (IsCancelled(failure)) return AnswerCode::Cancelled;
	AppLogger::Exception(failure);
	return AnswerCode::Failed;
}

} // namespace critters
