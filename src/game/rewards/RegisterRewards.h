#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterRewards(Scope& scope);

} // namespace critters
