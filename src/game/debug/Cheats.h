#pragma once

#include <memory>

namespace velmora {
class Scope;
}

namespace critters {

// Controls whether the developers' debug panel is available. It is enabled by the command line option --cheats.
class Cheats {
public:
	// Applies to the whole process, since some options restart the game.
	static void SetEnabled(bool enabled);
	// Creates the scope with the debug options, as a child of the game's scope. The caller disposes it. Returns null
	// if debug options are disabled.
	static std::shared_ptr<Scope> Start(std::shared_ptr<Scope> gameScope);
};

} // namespace critters
