#pragma once

namespace velmora {
class Scope;
}

namespace critters {

// Registers the debug options and their panel. See Cheats.h.
void RegisterDebug(Scope& scope);

} // namespace critters
