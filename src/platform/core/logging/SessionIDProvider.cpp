/*
 * Makes the id at the first call; later calls return copies of it.
 */
#include "platform/core/logging/SessionIDProvider.h"

#include "base/Guid.h"

namespace velmora {

std::string SessionIDProvider::GetSessionID() {
	static const std::string id = Guid::New().ToText();
	return id;
}

} // namespace velmora
