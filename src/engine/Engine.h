#pragma once

#include "base/events/Disposables.h"
#include "engine/Loop.h"
#include "engine/scene/World.h"

// The running engine: frame loop and scene tree, joined in the order in which a frame goes. The program makes one, a
// test makes its own and steps it by hand. Ending it ends the game's tasks, scenes and services, then the work on
// threads.
class Engine {
public:
	Engine();
	~Engine();
	Engine(const Engine&) = delete;
	Engine& operator=(const Engine&) = delete;

	// One frame, then whatever was ordered to happen between two frames.
	void Step(double seconds);

	Loop loop;
	World world;
	// Draws the scenes; empty without a window.
	std::function<void()> draw;

private:
	Disposables disposables;
};
