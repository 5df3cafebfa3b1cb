#pragma once

namespace velmora {
class Scope;
}

namespace critters {

// Registers the factories, the main view's controllers and other classes that all screens share.
void RegisterShell(Scope& scope);

} // namespace critters
