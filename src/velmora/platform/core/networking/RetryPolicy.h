#pragma once

#include "velmora/platform/core/networking/IPlatformNetworking.h"
#include "velmora/platform/core/networking/PlatformEngineWebRequest.h"

namespace velmora {

// Whether to retry after an attempt, and why.
struct RetryDecision {
	std::optional<std::int32_t> waitInSeconds; // empty: do not retry
	const char* reason = "";
};

// Exponential backoff: the waits double, with the default options 2, 4, 8 and 16 seconds. Timeouts and responses with a
// 4xx status are not retried. Attempts count from 1. What else is sent again:
//
//                                                   IsHarmless  DoesItAgain  UndoesOthers
// no connection, 500, 503: it was not carried out   yes         yes          no
// response lost, 502, 504: it may have been         yes         no           no
RetryDecision DecideRetry(const PlatformEngineWebRequestResponse& response, const PlatformNetworkingOptions& options,
	Repetition repetition, std::int32_t currentAttempt);

} // namespace velmora
