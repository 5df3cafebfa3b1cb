#pragma once

#include "velmora/base/Enum.h"

namespace velmora {

ENUM(HTTPMethod, Unknown, Get, Post, Patch, Put, Delete);

// Status codes for requests that failed without an HTTP status.
ENUM(NetworkError, InternalError = -1, Timeout = -2);

// "GET"; empty for anything but the five methods.
std::string ParseHTTPMethodEnum(HTTPMethod method);

} // namespace velmora
