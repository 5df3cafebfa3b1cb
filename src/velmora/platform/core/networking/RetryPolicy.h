#pragma once

#include "velmora/platform/core/networking/PlatformEngineWebRequest.h"
#include "velmora/platform/core/networking/PlatformNetworkingOptions.h"

#include <optional>

namespace velmora {

// Whether to retry after an attempt, and why.
struct RetryDecision {
	std::optional<std::int32_t> waitInSeconds; // empty: do not retry
	const char* reason = "";
};

// Exponential backoff: the waits double, with the default options 2, 4, 8 and 16 seconds. Timeouts and responses with a
// 4xx status are not retried. Attempts count from 1.
RetryDecision DecideRetry(const PlatformEngineWebRequestResponse& response, const PlatformNetworkingOptions& options,
	std::int32_t currentAttempt);

} // namespace velmora
