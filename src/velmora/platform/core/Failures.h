#pragma once

#include "velmora/base/Exception.h"
#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

#include <string_view>

namespace velmora {

// Helpers for REST clients whose operations return a Result.

// Whether the request got through and the status is 2xx.
bool IsSuccess(const RawNetworkResponse& response);

// Whether a gateway or a hotel's login page answered in place of the service, whatever the status.
bool IsWebPage(std::string_view body);
inline bool IsWebPage(const RawNetworkResponse& response) { return IsWebPage(response.rawData); }
constexpr const char* WebPageReceived = "The response is a web page";
// The status, but 502 for a web page with 404: only the service itself can say that something does not exist.
std::int32_t StatusOfService(const RawNetworkResponse& response);

// Whether the service itself refuses the request for good, so that it is of no use to repeat it.
bool IsRefusal(const RawNetworkResponse& response);
// The same of a Result's failure.
EXCEPTION(RefusedException, Exception);
bool IsRefusal(const std::exception_ptr& failure);

std::exception_ptr FailureWith(std::string message);
// "bad request", "not found" and the like, else "unexpected error: 403".
std::exception_ptr FailureOfStatus(const RawNetworkResponse& response);
// The exception's message; empty when there is none.
std::string MessageOfFailure(const std::exception_ptr& failure);

} // namespace velmora
