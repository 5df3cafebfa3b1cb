#pragma once

#include <functional>
#include <string>

namespace velmora {

// The application's main loop: opens the window, steps the engine by the elapsed time, forwards the system's events,
// and shuts down in order when the window closes. Without a display it renders off-screen.
struct App {
	std::string title;
	// Registers the component classes of the game.
	std::function<void()> registerComponents = {};
	// Begins the game once the engine runs, usually by loading a scene.
	std::function<void()> start = {};
	// Whether the game has finished starting. When set, a run with a fixed number of frames is a smoke test: the exit
	// code is 1 unless this holds at the end and no exception was logged.
	std::function<bool()> isUp = {};

	int frames = 0;                // quits after this many frames of 1/60 s; 0: when the window closes
	std::string picture = {};      // path of a PNG screenshot of the last frame
	std::string data = {};         // keeps saves and preferences in this folder instead of the user's
	std::string link = {};         // the deep link (URL) that the app was opened with
	bool isSingleInstance = false; // refuses to run while another instance uses the same folder

	// Returns the exit code; see ExitStatus. Throws when the app cannot run at all or the screenshot cannot be written.
	int Run() const;

	// Quits as if the player had closed the window.
	static void Quit();
	// Sends the app to the background. The game pauses until the player brings it back.
	static void MoveToBack();
};

} // namespace velmora
