#pragma once

namespace velmora {
class Scope;
}

namespace critters {

// Registers the services for critters and equipment.
void RegisterCritters(Scope& scope);

} // namespace critters
