#include "platform/core/services/PlatformBuild.h"

namespace Velmora {

void BuildOptionalServices(PlatformBuild&) {}

} // namespace Velmora
