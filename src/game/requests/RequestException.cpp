#include "game/requests/RequestException.h"

#include "velmora/base/text/Format.h"

namespace critters {

RequestException::RequestException(std::int32_t statusCode, const char* memberName, std::int32_t line)
	: Exception(Format("RE[{0}: {1} - {2}]", statusCode, memberName, line)), statusCode_(statusCode) {}

} // namespace critters
