#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/Loop.h"
#include "velmora/engine/scene/World.h"

namespace velmora {

// The running engine: the frame loop and the scene tree, with the engine's systems inserted in frame order. The program
// creates one; a test creates its own and steps it by hand. Its destructor ends the game's tasks, scenes and services,
// then stops the thread pool.
class Engine {
public:
	Engine();
	~Engine();
	Engine(const Engine&) = delete;
	Engine& operator=(const Engine&) = delete;

	// Runs one frame, then any scene load or restart that was deferred to between frames.
	void Step(double seconds);

	Loop loop;
	World world;
	// Draws the scenes; empty without a window.
	std::function<void()> draw;

private:
	Disposables disposables;
};

} // namespace velmora
