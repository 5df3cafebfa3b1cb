#include "velmora/platform/core/logging/SessionIDProvider.h"

#include "velmora/base/Guid.h"

namespace velmora {

std::string SessionIDProvider::GetSessionID() {
	static const std::string id = Guid::New().ToText();
	return id;
}

} // namespace velmora
