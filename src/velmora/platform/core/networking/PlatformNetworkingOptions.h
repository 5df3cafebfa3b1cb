#pragma once

#include <cstdint>

namespace velmora {

struct JsonSerializationSettings {
	bool leaveOutNull = false;
};

// Timeout, retry and header options of a request. Options passed with a request replace the client's completely; fields
// that are not set there have the defaults below, not the client's values.
struct PlatformNetworkingOptions {
	static constexpr std::int32_t DefaultRequestTimeoutInSeconds = 30;
	static constexpr std::int32_t DefaultExponentialBackoffRetryIntervalInSeconds = 1;
	static constexpr std::int32_t DefaultExponentialBackoffMaxAttempts = 5;

	std::int32_t requestTimeoutInSeconds = DefaultRequestTimeoutInSeconds;
	std::int32_t exponentialBackoffRetryIntervalInSeconds = DefaultExponentialBackoffRetryIntervalInSeconds;
	std::int32_t exponentialBackoffMaxAttempts = DefaultExponentialBackoffMaxAttempts;
	bool overrideJsonEncoding = false; // send the body's bytes unchanged instead of as JSON
	bool overridePlatformHeaders = false; // the request's own headers may replace platform headers
	bool enablePlatformHeaders = false; // send the platform headers to hosts outside the platform, too
	std::int32_t maxRetryIntervalInSeconds = 0; // 0: no limit
	JsonSerializationSettings jsonSerializationSettings{};
};

} // namespace velmora
