#pragma once

namespace critters {

// The addresses of the game's scenes.
struct SceneNames {
	static constexpr const char* Boot = "Boot";             // the first scene; a restart loads it again
	static constexpr const char* AppDelegate = "AppDelegate"; // exists during a whole run of the game
	static constexpr const char* NewGameScene = "NewGameScene"; // the scene of the game itself
};

} // namespace critters
