#pragma once

namespace velmora {
class Scope;
}

namespace critters {

class AppDependencies;

// Registers all services of the game.
void RegisterGameServices(Scope& scope, const AppDependencies& dependencies);

} // namespace critters
