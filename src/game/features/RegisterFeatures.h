/*
 * Declares the function that registers the feature classes in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterFeatures(Scope& scope);

} // namespace critters
