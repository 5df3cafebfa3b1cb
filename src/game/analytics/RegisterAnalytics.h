#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterAnalytics(Scope& scope);

} // namespace critters
