#pragma once

#include <cstdint>
#include <exception>
#include <optional>
#include <string>

namespace Velmora {

struct NetworkResponseError {
	std::string message;
};

// An answer before its body is read into a type.
struct RawNetworkResponse {
	std::string rawData;
	// The HTTP status, 0 when no answer came, or one of NetworkError.
	std::int32_t statusCode = 0;
	std::optional<NetworkResponseError> error; // present when the request failed
};

// What a service gets for one request. A body that cannot be read does not make the request fail: the data are then
// absent and the reason stands in deserializationException. Callers that want other bodies than JSON take rawData.
template<class T>
struct PlatformNetworkResponse : RawNetworkResponse {
	std::optional<T> data;
	std::exception_ptr deserializationException;
};

// The view that callers get.
template<class T>
using IPlatformNetworkResponse = const PlatformNetworkResponse<T>;

} // namespace Velmora
