#pragma once

#include "platform/core/networking/PlatformEngineWebRequest.h"
#include "platform/core/networking/PlatformNetworkingOptions.h"

#include <optional>

namespace Velmora {

// What follows an attempt, and why.
struct RetryDecision {
	std::optional<std::int32_t> waitInSeconds; // absent: the request has ended
	const char* reason = "";
};

// Whether the attempt of that number, counted from 1, is followed by another. A request that ran out of time or that
// the service refused is not repeated. The waits double: 2, 4, 8 and 16 seconds with the usual options.
RetryDecision DecideRetry(const PlatformEngineWebRequestResponse& response, const PlatformNetworkingOptions& options,
	std::int32_t currentAttempt);

} // namespace Velmora
