#pragma once

#include "velmora/platform/core/networking/PlatformNetworkResponse.h"

namespace velmora {

// Helpers for REST clients whose operations return a Result.

// Whether the request got through and the status is 2xx.
bool IsSuccess(const RawNetworkResponse& response);
std::exception_ptr FailureWith(std::string message);
// "bad request", "not found" and the like, else "unexpected error: 403".
std::exception_ptr FailureOfStatus(std::int32_t statusCode);
// The exception's message; empty when there is none.
std::string MessageOfFailure(const std::exception_ptr& failure);

} // namespace velmora
