#pragma once

#include <exception>
#include <string>

namespace Velmora {

// How one attempt to learn the time ended.
struct SafeDateTimeClockSyncData {
	bool success = false;
	std::string message;
	std::exception_ptr exceptionData;

	std::string ToText() const;
};

} // namespace Velmora
