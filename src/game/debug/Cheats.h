#pragma once

#include <memory>

class Scope;

// Whether the developers' options and their panel are in the game. They are not, unless it is started with --cheats.
class Cheats {
public:
	// For the whole process, so that it outlasts the restarts that some options cause.
	static void SetEnabled(bool enabled);
	// The scope of the options, inside that of the running game; the caller disposes it. Null while they are off.
	static std::shared_ptr<Scope> Start(std::shared_ptr<Scope> gameScope);
};
