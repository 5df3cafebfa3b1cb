/*
 * Declares the function that registers the wallet's objects in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterWallet(Scope& scope);

} // namespace critters
