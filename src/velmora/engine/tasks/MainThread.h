#pragma once

#include <functional>

namespace velmora {

// Dispatches work from other threads to the main thread, where the game runs. Posted work runs at a later update point,
// first in, first out. The queue belongs to the process and survives a restart of the game.
class MainThread {
public:
	static bool isCurrent();
	// The calling thread becomes the main thread. Done by the frame loop.
	static void Claim();

	// Never runs inside the call, not even on the main thread.
	static void Post(std::function<void()> work);
	// In seconds of real time, which also pass while the app is paused or ends and no frames run.
	static void PostAfter(double seconds, std::function<void()> work);
	// Runs at once on the main thread. Any other thread blocks until the main thread has run it, and gets its
	// exception. Throws Cancelled when the process ends meanwhile.
	static void Run(const std::function<void()>& work);

	// Runs what was posted before the call.
	static void RunPosted();
	// Releases those who wait in Run. Nothing is run any more.
	static void Close();
};

} // namespace velmora
