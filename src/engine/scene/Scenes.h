#pragma once

#include "engine/scene/World.h"
#include "engine/tasks/Task.h"

#include <string>

// A scene that was loaded beside the others.
class AddedScene : public Owned {
public:
	explicit AddedScene(std::string address) : address(std::move(address)) {}

	Task<> UntilIsLoaded(CancellationToken token = {});
	// Makes the scene's objects, at a later update point.
	Task<> Activate(CancellationToken token = {});
	bool isActivated() const { return static_cast<bool>(top); }
	// New objects without parent go to this scene from now on.
	void MakeActive();
	// Also right for a scene that was never activated.
	void Unload();

private:
	std::string address;
	std::shared_ptr<class Template const> content;
	Ref<Object> top;
	bool unloaded = false;
};

// Loads scenes, which are templates. Loading one in place of the others is an order to the main loop: the frame ends as
// usual; then the waits of all tasks end as cancelled, every scene is torn down, its services are disposed, and only
// then the new scene's objects are made. The game restarts this way.
class Scenes {
public:
	static void Load(std::string address);
	static std::shared_ptr<AddedScene> Add(std::string address);

	// Between two frames. True when a scene was replaced.
	static bool CarryOut();
	// Tears everything down for good.
	static void EndAll();
};
