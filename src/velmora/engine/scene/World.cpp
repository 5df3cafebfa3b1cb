/*
 * Keeps the scene roots, drives the components' callbacks through a frame, and tears down what was
 * destroyed. Components enter the update lists through Began and leave through Ceased, also in the
 * middle of a walk: a removal leaves a null, and an addition lands behind the count taken
 * beforehand. Scenes that end go through Leave into the destroyed queue, which FreeDestroyed
 * empties in batches. Only after that does RunEndings call the actions registered for them.
 */
#include "velmora/engine/scene/World.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"

#include <algorithm>

namespace velmora {

namespace {

World* current = nullptr;

}  // namespace

World::World() {
	if (current) throw InvalidOperationException("There is a world already");
	current = this;
	survivors_.reset(new Object("Survivors"));
	survivors_->awake = survivors_->active = true;
}

World::~World() {
	EndAllScenes();
	// The raw pointer outlives the object: FreeDestroyed deletes the root, and RunEndings only
	// compares the address with the keys in endings.
	Object* survivors = survivors_.get();
	survivors->MarkEnding();
	destroyed.push_back(std::move(survivors_));
	FreeDestroyed();
	RunEndings({survivors});
	// Scenes are left here when EndAllScenes ran out of rounds, or when the callbacks above made
	// new ones.
	for (Object* scene : scenes_) delete scene;
	current = nullptr;
}

World& World::Current() {
	if (!current) throw InvalidOperationException("There is no world");
	return *current;
}

bool World::exists() { return current != nullptr; }

Object& World::AddScene(std::string name) {
	auto* scene = new Object(std::move(name));
	scene->awake = scene->active = true;
	scenes_.push_back(scene);
	if (!active) active = scene;
	return *scene;
}

Object& World::activeScene() { return active ? *active : AddScene("Scene"); }

void World::SetActiveScene(Object& scene) {
	if (std::find(scenes_.begin(), scenes_.end(), &scene) == scenes_.end()) {
		throw ArgumentException("This object is no scene");
	}
	active = &scene;
}

const Object& World::SceneOf(const Object& object) const {
	const Object* top = &object;
	while (top->parent()) top = top->parent();
	return *top;
}

void World::WhenSceneEnded(const Object& scene, std::function<void()> action) {
	// The key is the topmost parent. For an object among the survivors that is their root, so the
	// action waits for the world's destructor.
	endings.emplace_back(&SceneOf(scene), std::move(action));
}

void World::Leave(Object& scene) {
	std::erase(scenes_, &scene);
	// The most recently added of the remaining scenes takes over. With none left, activeScene
	// makes a new one on demand.
	if (active == &scene) active = scenes_.empty() ? nullptr : scenes_.back();
	scene.MarkEnding();
	// scenes_ holds plain pointers, so ownership passes to the unique_ptr here, after the scene
	// has left that list.
	destroyed.emplace_back(&scene);
}

void World::EndSceneLater(Object& scene) {
	Leave(scene);
	endingScenes.push_back(&scene);
}

// The list is taken by value because EndAllScenes passes scenes_ itself, from which Leave erases
// during the loop.
void World::EndScenes(std::vector<Object*> ended) {
	for (Object* scene : ended) Leave(*scene);
	FreeDestroyed();
	RunEndings(ended);
}

void World::EndAllScenes() {
	// A component whose end always makes another of its kind must not keep the game from ending.
	constexpr int most = 10;
	for (int round = 0; round < most && !scenes_.empty(); ++round) EndScenes(scenes_);
	if (scenes_.empty()) return;
	const auto& made = scenes_[0]->children();
	Log::Error("Objects are made whenever the scenes end", made.empty() ? scenes_[0] : made[0]);
}

void World::RunEndings(const std::vector<Object*>& ended) {
	while (true) {
		// The search starts afresh after each action, since an action may register further ones
		// and so invalidate the iterators. Going backwards finds the newest first.
		auto last = std::find_if(endings.rbegin(), endings.rend(),
			[&](const auto& ending) { return std::find(ended.begin(), ended.end(), ending.first) != ended.end(); });
		if (last == endings.rend()) break;
		auto action = std::move(last->second);
		// The base of a reverse iterator lies one past its element, so the step by one is needed:
		// for the element at index 1, last.base() is index 2 and std::next(last).base() is index
		// 1. The entry goes before its action runs, so that it cannot be found twice.
		endings.erase(std::next(last).base());
		Log::Guard("Ending a scene", action);
	}
	FreeDestroyed();
}

void World::Updates::Add(Component& component) {
	// The position is kept in the component, in the field that index selects, so Remove needs no
	// search and one struct serves both lists.
	component.*index = static_cast<int>(components.size());
	components.push_back(&component);
}

void World::Updates::Remove(Component& component) {
	// A negative index means that the component is not in this list, which lets Ceased call Remove
	// on both lists without asking.
	if (component.*index < 0) return;
	components[component.*index] = nullptr;
	component.*index = -1;
	++holes;
}

void World::Updates::Run(std::size_t count, void (Component::*callback)(), const char* what) {
	// What joins meanwhile waits for the next frame, and what has not started has no updates yet.
	for (std::size_t i = 0; i < count; ++i) {
		// Access goes by position, not by iterator, because a callback may add components and make
		// the vector reallocate.
		Component* component = components[i];
		if (!component || !component->started) continue;
		component->Guard(what, [&] { (component->*callback)(); });
	}
}

void World::Updates::CloseHoles() {
	if (holes == 0) return;
	std::size_t end = 0;
	for (Component* component : components) {
		if (!component) continue;
		// Later entries move forward in their old order and learn their new position: from A,
		// null, B, component B gets index 1 and the list shrinks to 2.
		component->*index = static_cast<int>(end);
		components[end++] = component;
	}
	components.resize(end);
	holes = 0;
}

void World::Began(Component& component) {
	const unsigned callbacks = component.type().callbacks;
	if (callbacks == 0) return;
	if (callbacks & ComponentType::Update) updates.Add(component);
	if (callbacks & ComponentType::LateUpdate) lateUpdates.Add(component);
	// A component that is switched off and on again rejoins the update lists above, but it starts
	// only once and is queued only once.
	if (component.started || component.waitsForStart) return;
	component.waitsForStart = true;
	unstarted.push_back(SharedFrom(&component));
}

void World::Ceased(Component& component) {
	updates.Remove(component);
	lateUpdates.Remove(component);
}

void World::StartAndUpdate() {
	// Counted before any OnStarted runs, so that components which join during those calls get
	// their first update in the next frame.
	const std::size_t count = updates.components.size();
	// The list is swapped for an empty one, so components that begin during OnStarted queue up for
	// the next frame and do not disturb this loop.
	for (auto& component : std::exchange(unstarted, {})) {
		component->waitsForStart = false;
		// One that was switched off before its start is passed over. As its waitsForStart is
		// cleared, Began can queue it again.
		if (!component->exists() || !component->active || component->started) continue;
		component->started = true;
		component->Guard("OnStarted", [&] { component->OnStarted(); });
	}
	updates.Run(count, &Component::OnUpdate, "OnUpdate");
	updates.CloseHoles();
}

void World::LateUpdate() {
	lateUpdates.Run(lateUpdates.components.size(), &Component::OnLateUpdate, "OnLateUpdate");
	lateUpdates.CloseHoles();
	for (std::size_t i = 0; i < timers.size(); ++i) {
		// With frames of .016 s, a timer of .02 s keeps its full time in the frame that set it,
		// has .004 s left after the next, and fires in the one after that.
		if (timers[i].madeIn == Clock().frame) continue;
		timers[i].remaining -= Clock().frameTime;
		if (timers[i].remaining > 0) continue;
		if (Object* object = timers[i].object.get()) object->Destroy();
	}
	std::erase_if(timers, [](const Timer& timer) { return !timer.object; });
}

void World::FreeDestroyed() {
	// The last callbacks may destroy more.
	while (!destroyed.empty()) {
		auto batch = std::exchange(destroyed, {});
		// The batch is freed at the end of the round, so the memory of all its objects lasts until
		// each has ended its components.
		for (auto& object : batch) object->EndComponents();
	}
	std::erase_if(unstarted, [](const auto& component) { return !component->exists(); });
	updates.CloseHoles();
	lateUpdates.CloseHoles();
	// The list is emptied before the call, because RunEndings calls FreeDestroyed again and would
	// otherwise come back here with the same scenes.
	if (!endingScenes.empty()) RunEndings(std::exchange(endingScenes, {}));
}

std::vector<Object*> World::scenesAndSurvivors() const {
	std::vector<Object*> all = scenes_;
	all.push_back(survivors_.get());
	return all;
}

void World::ForEachComponent(const char* notice, const std::function<void(Component&)>& action) const {
	std::vector<std::shared_ptr<Component>> all;
	// Shared pointers keep the components' memory while the actions run. One action may destroy a
	// component that is still to come, hence the check of exists() below.
	for (Component* component : FindAll<Component>(true)) all.push_back(SharedFrom(component));
	for (const auto& component : all) {
		if (component->exists()) component->Guard(notice, [&] { action(*component); });
	}
}

void World::NotifyPause(bool paused) {
	ForEachComponent("OnPause", [=](Component& component) { component.OnPause(paused); });
}

void World::NotifyQuit() {
	ForEachComponent("OnQuit", [](Component& component) { component.OnQuit(); });
}

} // namespace velmora
