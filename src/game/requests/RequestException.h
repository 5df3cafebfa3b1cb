#pragma once

#include "velmora/base/Exception.h"

#include <cstdint>

namespace critters {

// A request that was refused, that failed, or whose result differs from the expected one.
class RequestException : public Exception {
public:
	explicit RequestException(
		std::int32_t statusCode, const char* memberName = __builtin_FUNCTION(), std::int32_t line = __builtin_LINE());

	std::int32_t statusCode() const { return statusCode_; }
	const char* typeName() const noexcept override { return "RequestException"; }

private:
	std::int32_t statusCode_;
};

} // namespace critters
