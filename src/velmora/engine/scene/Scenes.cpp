/*
 * Replaces all scenes by the one ordered with Load, and adds further scenes beside the present
 * ones through AddedScene. Load only notes the address; CarryOut later tears everything down and
 * instantiates the new scene. An added scene fetches its template first and gets its root on
 * activation.
 */
#include "velmora/engine/scene/Scenes.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/StartMoments.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora {

namespace {

// The address of the pending Load.
std::string ordered;

void TearDown() {
	// In any other order, the scope guards of cancelled tasks touch what is gone.
	TaskRun::EndCurrent();
	Tweens::Clear();
	World::Current().EndAllScenes();
	Templates::Clear();
	Owned::FreeReleased();
	TaskRun::BeginNext();
}

}  // namespace

StartMoments& StartMoments::Current() {
	static StartMoments moments;
	return moments;
}

void Scenes::Load(std::string address) { ordered = std::move(address); }

std::shared_ptr<AddedScene> Scenes::Add(std::string address) { return Make<AddedScene>(std::move(address)); }

bool Scenes::CarryOut() {
	if (ordered.empty()) return false;
	// Emptied first, so that a Load called while the new scene is being made stays pending for the
	// next CarryOut.
	const std::string address = std::exchange(ordered, {});
	TearDown();
	auto& moments = StartMoments::Current();
	// A default DateTime means that no scene was loaded yet; later loads leave both moments alone.
	const bool isFirst = moments.beforeScene == DateTime();
	if (isFirst) moments.beforeScene = DateTime::UtcNow();
	Log::Guard("Loading the scene " + address, [&] {
		const auto content = Templates::Get(address);
		content->Instantiate(&World::Current().AddScene(address));
	});
	if (isFirst) moments.afterScene = DateTime::UtcNow();
	return true;
}

void Scenes::EndAll() {
	ordered.clear();
	TearDown();
}

Task<> AddedScene::UntilIsLoaded(CancellationToken token) {
	co_await NextFrame(token);
	if (!content) content = Templates::Get(address);
}

Task<> AddedScene::Activate(CancellationToken token) {
	if (unloaded || top) throw InvalidOperationException("The scene " + address + " was activated or unloaded before");
	co_await UntilIsLoaded(token);
	// Unload may have been called during the wait; then no scene is made.
	if (unloaded) co_return;
	Object& scene = World::Current().AddScene(address);
	// Set before Instantiate, so that callbacks of the new components can already activate or
	// unload the scene.
	top = &scene;
	content->Instantiate(&scene);
}

void AddedScene::MakeActive() { World::Current().SetActiveScene(*top); }

void AddedScene::Unload() {
	unloaded = true;
	if (Object* scene = top.get()) World::Current().EndSceneLater(*scene);
}

} // namespace velmora
