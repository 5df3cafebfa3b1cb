#pragma once

#include <exception>
#include <string>

namespace velmora {

// The result of a time synchronization.
struct SafeDateTimeClockSyncData {
	bool success = false;
	std::string message;
	std::exception_ptr exceptionData;

	std::string ToText() const;
};

} // namespace velmora
