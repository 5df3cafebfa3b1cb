#pragma once

#include <cstdint>
#include <exception>
#include <optional>
#include <string>

namespace velmora {

struct NetworkResponseError {
	std::string message;
};

// A response whose body is not parsed yet.
struct RawNetworkResponse {
	std::string rawData;
	// The HTTP status, 0 when there was no response, or a NetworkError.
	std::int32_t statusCode = 0;
	std::optional<NetworkResponseError> error; // present when the request failed
	// Of a change, not of a question: the response to one of the attempts was lost, so the service may have carried it
	// out, whatever this response says.
	bool wasLost = false;
	std::int32_t retryAfterInSeconds = 0; // the pause that the service asks for

	// Ends the message of every failure, `error` included.
	const char* doubt() const { return wasLost ? " (a response was lost, so the service may have done it)" : ""; }
};

// The response to a request. A body that cannot be parsed does not count as a failed request: `error` stays empty,
// `data` is empty and deserializationException tells why. Use rawData for bodies other than JSON.
template<class T>
struct PlatformNetworkResponse : RawNetworkResponse {
	std::optional<T> data;
	std::exception_ptr deserializationException;
};

// The read-only type that callbacks receive.
template<class T>
using IPlatformNetworkResponse = const PlatformNetworkResponse<T>;

} // namespace velmora
