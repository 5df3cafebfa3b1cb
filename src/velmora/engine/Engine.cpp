/*
 * Wires the engine's systems into the frame loop and connects the world and the mixer to the app's
 * lifecycle events. The constructor only registers callbacks; the work happens when Step runs the
 * loop. The destructor undoes this in a fixed order: event bindings, scenes, worker threads, then
 * released objects.
 */
#include "velmora/engine/Engine.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/motion/Moving.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/sound/Mixer.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/engine/ui/Layout.h"
#include "velmora/engine/ui/ScrollView.h"

namespace velmora {

Engine::Engine() {
	auto& lifecycle = AppLifecycle::Current();
	disposables.Add(lifecycle.paused().Bind([this](bool paused) { world.NotifyPause(paused); }));
	disposables.Add(lifecycle.paused().Bind([](bool paused) { Mixer::Current().SetPaused(paused); }));
	disposables.Add(lifecycle.quit().Bind([this] { world.NotifyQuit(); }));
	lifecycle.ForgetLastFrame();

	// Each step goes to the end of its phase, so within a phase the order of these lines is the
	// order of execution.
	auto last = Placement::Last();
	loop.Insert(Phase::TimeUpdate, last, "Sleep", [] { AppLifecycle::Current().NoticeSleep(); });
	loop.Insert(Phase::TimeUpdate, last, "Sound", [] { Mixer::Current().Update(Clock().unscaledFrameTime); });
	// Posted work and finished loads come before tasks and components, which can thus use the
	// results in the same frame.
	loop.Insert(Phase::Update, last, "PostedWork", &MainThread::RunPosted);
	loop.Insert(Phase::Update, last, "FinishedLoads", &AssetLoading::PublishFinished);
	loop.Insert(Phase::Update, last, "Tasks", [] { TaskRun::Examine(FramePoint::Update); });
	loop.Insert(Phase::Update, last, "Components", [this] { world.StartAndUpdate(); });
	loop.Insert(Phase::Motion, last, "Tweens", &Tweens::Update);
	loop.Insert(Phase::Motion, last, "ClipsAndParticles", &IMoving::AdvanceAll);
	loop.Insert(Phase::LateUpdate, last, "Scrolling", &ScrollView::MoveAll);
	loop.Insert(Phase::LateUpdate, last, "LateComponents", [this] { world.LateUpdate(); });
	loop.Insert(Phase::LateUpdate, last, "LateTasks", [] { TaskRun::Examine(FramePoint::LateUpdate); });
	loop.Insert(Phase::Layout, last, "Layout", &Layout::Settle);
	// Tested on each frame, because App::Run assigns draw only after the engine is constructed.
	loop.Insert(Phase::EndOfFrame, last, "FinishRendering", [this] {
		if (draw) draw();
	});
	loop.Insert(Phase::EndOfFrame, last, "EndTasks", [] { TaskRun::Examine(FramePoint::EndOfFrame); });
	// Input's frame ends in the last phase, after the components and tasks that may read it.
	loop.Insert(Phase::Cleanup, last, "Input", [] { Input::Current().EndFrame(); });
	loop.Insert(Phase::Cleanup, last, "Destroyed", [this] { world.FreeDestroyed(); });
	loop.Insert(Phase::Cleanup, last, "Released", &Owned::FreeReleased);
}

Engine::~Engine() {
	// Goes first, so that no pause or quit event reaches the world while it is being taken down.
	disposables.Dispose();
	Scenes::EndAll();
	// Lets pending saves reach the disk, and keeps results from arriving after the scene tree is gone.
	WorkerPool::Stop();
	Owned::FreeReleased();
}

void Engine::Step(double seconds) {
	loop.Step(seconds);
	// App::Run also calls this once before the first frame, so that a scene requested by its start
	// callback need not wait for a step.
	Scenes::CarryOut();
}

} // namespace velmora
