#pragma once

#include "base/Exception.h"

namespace Velmora {

// For loggers that send their lines to a service, which has to know whose lines they are.
class NoProjectIdException : public Exception {
public:
	NoProjectIdException()
		: Exception("You attempted to create a logger instance with remote logging enabled, but no project identifier "
					"was set.") {}
	const char* typeName() const noexcept override { return "NoProjectIdException"; }
};

} // namespace Velmora
