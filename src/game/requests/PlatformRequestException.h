#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace critters {

// An error reported by the platform SDK.
class PlatformRequestException : public Exception {
public:
	PlatformRequestException(std::int32_t errorCode, std::string_view errorMessage)
		: Exception(Format("{0} : {1}", errorCode, errorMessage)), errorCode_(errorCode) {}

	std::int32_t errorCode() const { return errorCode_; }
	const char* typeName() const noexcept override { return "PlatformRequestException"; }

private:
	std::int32_t errorCode_;
};

} // namespace critters
