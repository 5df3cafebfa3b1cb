/*
 * Declares the function that registers the equipment services in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterEquipment(Scope& scope);

} // namespace critters
