#pragma once

namespace Velmora {

struct PlatformBuild;

// Gives the platform its analytics and lets the core services report to them.
void BuildAnalytics(PlatformBuild& build);

} // namespace Velmora
