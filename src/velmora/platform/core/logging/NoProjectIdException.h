#pragma once

#include "velmora/base/Exception.h"

namespace velmora {

// Thrown by loggers with remote logging, since the log service needs the id to tell projects apart.
class NoProjectIdException : public Exception {
public:
	NoProjectIdException()
		: Exception("You attempted to create a logger instance with remote logging enabled, but no project identifier "
					"was set.") {}
	const char* typeName() const noexcept override { return "NoProjectIdException"; }
};

} // namespace velmora
