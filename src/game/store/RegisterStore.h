/*
 * Declares the store's registration, with Scope forward-declared instead of including the
 * container.
 */
#pragma once

namespace velmora {
class Scope;
}

namespace critters {

void RegisterStore(Scope& scope);

} // namespace critters
