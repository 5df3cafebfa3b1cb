/*
 * Declares the function that registers the dex in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterDex(Scope& scope);

} // namespace critters
