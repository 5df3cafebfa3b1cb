/*
 * Declares the function that adds the roster's objects to a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterRoster(Scope& scope);

} // namespace critters
