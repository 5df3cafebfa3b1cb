#pragma once

namespace velmora {
class Scope;
}

namespace critters {

// Registers what battle scenes and game flows need. The game flows themselves are created by the screens that run them.
void RegisterBattle(Scope& scope);

} // namespace critters
