#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/PlatformError.h"
#include "velmora/platform/core/Result.h"

namespace velmora::PlayerJourney {

// A failed request to the journey service, with the underlying exception, if any.
struct ApiError : PlatformError {
	std::exception_ptr exception = nullptr;

	bool isServerError() const { return errorCode >= 500; }
	AnalyticsParameters ToParameters() const {
		return {{"statusCode", std::to_string(errorCode)}, {"error", errorMessage},
			{"exception", exception ? TextOf(exception) : ""}};
	}
};

// The error code of calls that were rejected without sending a request.
inline constexpr std::int32_t BadRequest = 400;

} // namespace velmora::PlayerJourney
