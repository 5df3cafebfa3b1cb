#pragma once

#include "velmora/engine/scene/World.h"
#include "velmora/engine/tasks/Task.h"

#include <string>

namespace velmora {

// A scene that is loaded additively, beside the others.
class AddedScene : public Owned {
public:
	explicit AddedScene(std::string address) : address(std::move(address)) {}

	Task<> UntilIsLoaded(CancellationToken token = {});
	// Makes the scene's objects, at a later update point.
	Task<> Activate(CancellationToken token = {});
	bool isActivated() const { return static_cast<bool>(top); }
	// New objects without parent go to this scene from now on.
	void MakeActive();
	// Also valid for a scene that was never activated.
	void Unload();

private:
	std::string address;
	std::shared_ptr<class Template const> content;
	Ref<Object> top;
	bool unloaded = false;
};

// Loads scenes, which are templates. Load replaces all scenes and is deferred to between two frames: then the waits of
// all tasks are cancelled, every scene is torn down, its services are disposed, and only then is the new scene
// instantiated. The game restarts this way.
class Scenes {
public:
	static void Load(std::string address);
	static std::shared_ptr<AddedScene> Add(std::string address);

	// Performs a pending Load, between two frames. True when a scene was replaced.
	static bool CarryOut();
	// Tears everything down for good.
	static void EndAll();
};

} // namespace velmora
