/*
 * Declares the function that adds the breeding classes to a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterBreeding(Scope& scope);

} // namespace critters
