/*
 * Declares the function that binds the quest classes into a scope.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterQuests(Scope& scope);

} // namespace critters
