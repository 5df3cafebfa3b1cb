#pragma once

#include <functional>
#include <string>

// Runs the game in a window: opens it, steps the engine by the time that passes, hands over the system's events, and
// ends everything in order when the window closes. Without a display it draws off-screen.
struct App {
	std::string title;
	// Registers the component classes of the game.
	std::function<void()> registerComponents;
	// Begins the game once the engine runs, usually by loading a scene.
	std::function<void()> start;
	// Whether the game has come up. With it, a given number of frames is a smoke test: the exit code is 1 unless this
	// holds at their end and no exception was logged.
	std::function<bool()> isUp;

	int frames = 0;       // ends after so many, each a sixtieth of a second long; 0: when the window closes
	std::string picture;  // where the last one is saved as PNG
	std::string data;     // keeps saves and preferences in this folder instead of the user's
	std::string link;     // the address that the app was opened with
	bool isSingleInstance = false; // refuses to run while another instance uses the same folder

	// Gives the exit code; see ExitStatus. Throws when the app cannot run at all or the picture cannot be written.
	int Run() const;

	// Ends it as if the player had closed the window.
	static void Quit();
	// Gives the screen away. The game pauses until the player brings it back.
	static void MoveToBack();
};
