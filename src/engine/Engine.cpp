/*
 * Joins world, posted work, loads and tasks to the phases of the loop, and passes pause and quit
 * notices on to the world. Step runs one frame through these phases, then carries out scene
 * orders.
 */
#include "engine/Engine.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/MainThread.h"
#include "engine/Notices.h"
#include "engine/Scenes.h"

Engine::Engine() {
	auto& notices = Notices::Current();
	disposables.Add(notices.paused().Bind([this](bool paused) { world.NotifyPause(paused); }));
	disposables.Add(notices.quit().Bind([this] { world.NotifyQuit(); }));

	// Each step goes last in its phase, so these lines set the order: posted work and finished
	// loads come before the tasks and components of the same frame.
	auto last = Placement::Last();
	loop.Insert(Phase::Update, last, "PostedWork", &MainThread::RunPosted);
	loop.Insert(Phase::Update, last, "FinishedLoads", &AssetLoading::PublishFinished);
	loop.Insert(Phase::Update, last, "Tasks", [] { TaskRun::Examine(FramePoint::Update); });
	loop.Insert(Phase::Update, last, "Components", [this] { world.StartAndUpdate(); });
	loop.Insert(Phase::LateUpdate, last, "LateComponents", [this] { world.LateUpdate(); });
	loop.Insert(Phase::LateUpdate, last, "LateTasks", [] { TaskRun::Examine(FramePoint::LateUpdate); });
	loop.Insert(Phase::EndOfFrame, last, "EndTasks", [] { TaskRun::Examine(FramePoint::EndOfFrame); });
	loop.Insert(Phase::EndOfFrame, last, "FinishRendering", [] {});
	loop.Insert(Phase::Cleanup, last, "Destroyed", [this] { world.FreeDestroyed(); });
	loop.Insert(Phase::Cleanup, last, "Released", &Owned::FreeReleased);
}

Engine::~Engine() {
	// The bound functions hold this, so they go first; loop and world outlive this body.
	disposables.Dispose();
	Scenes::EndAll();
	Owned::FreeReleased();
}

void Engine::Step(double seconds) {
	loop.Step(seconds);
	Scenes::CarryOut();
}
