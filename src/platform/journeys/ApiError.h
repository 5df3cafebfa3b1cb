#pragma once

#include "platform/analytics/IAnalytics.h"
#include "platform/core/PlatformError.h"
#include "platform/core/Result.h"

namespace Velmora::PlayerJourney {

// A failed call to the journey service, with the exception that caused it, if any.
struct ApiError : PlatformError {
	std::exception_ptr exception = nullptr;

	bool isServerError() const { return errorCode >= 500; }
	AnalyticsParameters ToParameters() const {
		return {{"statusCode", std::to_string(errorCode)}, {"error", errorMessage},
			{"exception", exception ? TextOf(exception) : ""}};
	}
};

// The code of a call that is refused without a request.
inline constexpr std::int32_t BadRequest = 400;

} // namespace Velmora::PlayerJourney
