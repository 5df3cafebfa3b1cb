/*
 * Declares the function that registers the tutorial classes in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterTutorials(Scope& scope);

} // namespace critters
