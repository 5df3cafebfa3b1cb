#include "game/requests/Answer.h"

#include "base/Exception.h"
#include "game/logging/AppLogger.h"

namespace critters {

std::int32_t CodeOfCurrentFailure() {
	const std::exception_ptr failure = std::current_exception();
	if (IsCancelled(failure)) return AnswerCode::Cancelled;
	AppLogger::Exception(failure);
	return AnswerCode::Failed;
}

} // namespace critters
