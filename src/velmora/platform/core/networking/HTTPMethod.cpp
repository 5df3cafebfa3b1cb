#include "velmora/platform/core/networking/HTTPMethod.h"

#include "velmora/base/text/Text.h"

namespace velmora {

std::string ParseHTTPMethodEnum(HTTPMethod method) {
	if (method < HTTPMethod::Get || method > HTTPMethod::Delete) return {};
	return ToUpper(NameOf(method));
}

} // namespace velmora
