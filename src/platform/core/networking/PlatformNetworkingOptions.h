#pragma once

#include <cstdint>

namespace Velmora {

struct JsonSerializationSettings {
	bool leaveOutNull = false;
};

// How a request is sent. Options given with one request replace the client's own as a whole: a number that is not set
// there has the default below.
struct PlatformNetworkingOptions {
	static constexpr std::int32_t DefaultRequestTimeoutInSeconds = 30;
	static constexpr std::int32_t DefaultExponentialBackoffRetryIntervalInSeconds = 1;
	static constexpr std::int32_t DefaultExponentialBackoffMaxAttempts = 5;

	std::int32_t requestTimeoutInSeconds = DefaultRequestTimeoutInSeconds;
	std::int32_t exponentialBackoffRetryIntervalInSeconds = DefaultExponentialBackoffRetryIntervalInSeconds;
	std::int32_t exponentialBackoffMaxAttempts = DefaultExponentialBackoffMaxAttempts;
	bool overrideJsonEncoding = false;    // the body is sent as the bytes it holds
	bool overridePlatformHeaders = false; // own headers may replace platform headers for this request
	bool enablePlatformHeaders = false;   // platform headers go to hosts outside the platform as well
	std::int32_t maxRetryIntervalInSeconds = 0; // 0: no limit
	JsonSerializationSettings jsonSerializationSettings{};
};

} // namespace Velmora
