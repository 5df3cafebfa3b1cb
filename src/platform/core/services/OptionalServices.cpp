/*
 * Passes the build on to analytics, the only service added here.
 */
#include "platform/analytics/BuildAnalytics.h"
#include "platform/core/services/PlatformBuild.h"

namespace Velmora {

void BuildOptionalServices(PlatformBuild& build) { BuildAnalytics(build); }

} // namespace Velmora
