#pragma once

#include "platform/core/networking/PlatformNetworkResponse.h"

namespace Velmora {

// For the REST clients whose operations give a Result.

// No transport error, and a status of 2xx.
bool IsSuccess(const RawNetworkResponse& response);
std::exception_ptr FailureWith(std::string message);
// "bad request", "not found" and the like, else "unexpected error: 403".
std::exception_ptr FailureOfStatus(std::int32_t statusCode);
// Empty without an exception.
std::string MessageOfFailure(const std::exception_ptr& failure);

} // namespace Velmora
