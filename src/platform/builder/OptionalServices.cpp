/*
 * Runs the build steps beyond the core; analytics is the only one.
 */
#include "platform/analytics/BuildAnalytics.h"
#include "platform/builder/PlatformBuild.h"

namespace Velmora {

void BuildOptionalServices(PlatformBuild& build) { BuildAnalytics(build); }

} // namespace Velmora
