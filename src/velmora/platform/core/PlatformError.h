#pragma once

#include <cstdint>
#include <string>

namespace velmora {

// Why a call to a service failed. errorCode is usually the HTTP status.
struct PlatformError {
	std::int32_t errorCode = 0;
	std::string errorMessage;

	std::string ToText() const { return std::to_string(errorCode) + ": " + errorMessage; }
};

} // namespace velmora
