/*
 * Declares the function that registers the idle rewards in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterAfk(Scope& scope);

} // namespace critters
