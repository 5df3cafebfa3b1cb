#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterPlayer(Scope& scope);

} // namespace critters
