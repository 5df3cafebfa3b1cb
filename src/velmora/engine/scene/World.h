#pragma once

#include "velmora/engine/scene/Object.h"

namespace velmora {

// The root of the scene graph: one root object per loaded scene, and one for the objects that survive scene loads. It
// runs the components' callbacks and frees what was destroyed.
class World {
public:
	World();
	~World();
	World(const World&) = delete;
	World& operator=(const World&) = delete;
	static World& Current();
	static bool exists();

	// Scenes in the order in which they were loaded; their children are the objects without parent.
	const std::vector<Object*>& scenes() const { return scenes_; }
	Object& AddScene(std::string name);
	// Where new objects without parent go.
	Object& activeScene();
	void SetActiveScene(Object& scene);
	Object& survivors() { return *survivors_; }
	// Tears scenes down immediately, callbacks and memory included, then runs their WhenSceneEnded actions.
	void EndScenes(std::vector<Object*> scenes);
	// Also scenes that the final callbacks create.
	void EndAllScenes();
	// The same for one scene when the present frame ends. It counts as destroyed at once.
	void EndSceneLater(Object& scene);
	// Runs after every object of the scene is gone, the newest action first. Services end here: tasks and components
	// that are torn down still use them.
	void WhenSceneEnded(const Object& scene, std::function<void()> action);
	const Object& SceneOf(const Object& object) const;

	// The steps of a frame.
	void StartAndUpdate();
	void LateUpdate();
	void FreeDestroyed();

	void NotifyPause(bool paused);
	void NotifyQuit();

	// Over all scenes and survivors, in the order of the tree.
	template<class T>
	std::vector<T*> FindAll(bool inactiveToo = false) const {
		std::vector<T*> all;
		for (Object* scene : scenesAndSurvivors()) {
			for (T* found : scene->FindAllInChildren<T>(inactiveToo)) all.push_back(found);
		}
		return all;
	}
	template<class T>
	T* Find(bool inactiveToo = false) const {
		for (Object* scene : scenesAndSurvivors()) {
			if (T* found = scene->FindInChildren<T>(inactiveToo)) return found;
		}
		return nullptr;
	}

private:
	friend class Component;
	friend class Object;

	// Components in the order in which they became active. Removing one leaves a null, which is compacted after the
	// walk.
	struct Updates {
		std::vector<Component*> components;
		int Component::* index;
		int holes = 0;

		void Add(Component& component);
		void Remove(Component& component);
		void Run(std::size_t count, void (Component::*callback)(), const char* what);
		void CloseHoles();
	};
	struct Timer {
		Ref<Object> object;
		double remaining;
		std::int64_t madeIn; // the frame that set it, in which no time passes
	};

	std::vector<Object*> scenesAndSurvivors() const;
	void ForEachComponent(const char* notice, const std::function<void(Component&)>& action) const;
	void Leave(Object& scene);
	void RunEndings(const std::vector<Object*>& ended);
	void Began(Component& component);
	void Ceased(Component& component);

	std::vector<Object*> scenes_;
	Object* active = nullptr;
	std::unique_ptr<Object> survivors_;
	std::vector<std::unique_ptr<Object>> destroyed;
	std::vector<Object*> endingScenes;
	std::vector<Timer> timers;
	std::vector<std::pair<const Object*, std::function<void()>>> endings;
	std::vector<std::shared_ptr<Component>> unstarted;
	Updates updates{{}, &Component::updateIndex};
	Updates lateUpdates{{}, &Component::lateUpdateIndex};
};

} // namespace velmora
