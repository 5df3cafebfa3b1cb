#pragma once

// The game's scenes, by the addresses of their templates.
struct SceneNames {
	static constexpr const char* Boot = "Boot";             // the first one; a restart begins with it
	static constexpr const char* AppDelegate = "AppDelegate"; // lasts as long as a run of the game
	static constexpr const char* NewGameScene = "NewGameScene"; // where the game is played
};
