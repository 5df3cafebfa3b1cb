#include "velmora/platform/core/networking/RetryPolicy.h"

#include <algorithm>

namespace velmora {

namespace {

std::int32_t WaitAfter(std::int32_t attempt, const PlatformNetworkingOptions& options) {
	// Callers convert the wait to milliseconds of 32 bits.
	constexpr std::int64_t longest = INT32_MAX / 1000;
	const std::int64_t factor = std::int64_t(1) << std::min(attempt, 30);
	const std::int64_t wait = std::clamp<std::int64_t>(
		options.exponentialBackoffRetryIntervalInSeconds * factor, 0, longest);
	const std::int32_t limit = options.maxRetryIntervalInSeconds;
	return static_cast<std::int32_t>(limit > 0 ? std::min<std::int64_t>(wait, limit) : wait);
}

} // namespace

RetryDecision DecideRetry(const PlatformEngineWebRequestResponse& response, const PlatformNetworkingOptions& options,
	Repetition repetition, std::int32_t currentAttempt) {
	if (!response.isError) return {{}, "Request succeeded. Will not retry."};
	if (response.isTimeout) return {{}, "Request timed out. Will not retry."};
	if (response.statusCode >= 400 && response.statusCode <= 499)
		return {{}, "Request failed with status code in the 400 range. Will not retry."};
	if (repetition == Repetition::UndoesOthers || (repetition == Repetition::DoesItAgain && response.isLost()))
		return {{}, "A second request could do harm. Will not retry."};
	if (currentAttempt >= options.exponentialBackoffMaxAttempts)
		return {{}, "Reached maximum number of retry attempts. Will not retry."};
	return {WaitAfter(currentAttempt, options), "Will retry request after {0} seconds"};
}

} // namespace velmora
