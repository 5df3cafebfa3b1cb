/*
 * Declares the function that registers the settings classes in a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterSettings(Scope& scope);

} // namespace critters
