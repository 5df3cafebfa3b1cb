/*
 * Declares the function that registers the profile classes with an injection scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterProfiles(Scope& scope);

} // namespace critters
