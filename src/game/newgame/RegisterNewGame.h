/*
 * Declares the function that registers the new-game singletons in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterNewGame(Scope& scope);

} // namespace critters
