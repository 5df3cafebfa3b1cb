#include "kit/TestPlayer.h"

#include "game/account/NetworkConnection.h"
#include "game/app/AppScope.h"
#include "game/app/GameComponents.h"
#include "game/app/GameRestartHandler.h"
#include "game/app/GameScope.h"
#include "game/app/SceneNames.h"
#include "game/events/GameRestartEvent.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/save/DataPersistenceService.h"
#include "game/store/IStoreWriter.h"
#include "game/tutorials/scripts/CampaignTutorials.h"
#include "game/ui/controllers/UIParent.h"
#include "game/ui/popups/options/OptionsPopupViewController.h"
#include "kit/PlayLog.h"
#include "kit/SaveBuilder.h"
#include "kit/ScreenQuery.h"
#include "kit/Screenshots.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/random/SeededGuids.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/sound/SoundClip.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/CustomEventSystem.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/engine/ui/TextInput.h"
#include "velmora/platform/core/logging/SessionIDProvider.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

namespace {

constexpr const char* ContentFolder = "build/content";
constexpr std::uint64_t Seed = 20250601;
constexpr double StartLimit = 60;
constexpr double WorkerLimit = 2; // real seconds that a frame waits for the workers
constexpr auto NetworkPause = std::chrono::milliseconds(5);
constexpr float RestingSpeed = 4; // units per frame; anything faster is still animating in
constexpr int DragFrames = 8;
constexpr int RestFrames = 30;
constexpr int MaxScrolls = 500;

bool IsGateOpen() {
	const CustomEventSystem* dispatcher = CustomEventSystem::Instance();
	return dispatcher && dispatcher->isProcessing();
}

// The point at which to tap the only reachable candidate, or the reason why there is none.
ScreenQuery::Aim AimAt(const std::vector<Object*>& candidates) {
	if (candidates.empty()) return {.obstacle = "there is no such object"};
	std::vector<std::string> reachable;
	std::vector<std::string> obstacles;
	ScreenQuery::Aim found;
	for (const Object* candidate : candidates) {
		const ScreenQuery::Aim aim = ScreenQuery::AimAt(*candidate);
		if (aim.obstacle.empty()) {
			found = aim;
			reachable.push_back(candidate->path());
		} else {
			obstacles.push_back(candidate->path() + " " + aim.obstacle);
		}
	}
	if (reachable.empty()) return {.obstacle = Join(obstacles, "\n  ")};
	if (reachable.size() > 1)
		return {.obstacle = "it fits several; name a parent or add [number]:\n  " + Join(reachable, "\n  ")};
	if (!IsGateOpen()) return {.obstacle = "the input gate is closed"};
	if (CustomEventSystem::Instance()->Ignores(found.point))
		return {.obstacle = "a tap there would pass for the second one of a double tap"};
	return found;
}

// Unpacking the music takes a fifth of a start, so it stays in the asset cache for all games of this process. The first
// game finds it there too, and so runs like the later ones.
void KeepMusicInMemory() {
	static std::vector<std::shared_ptr<const SoundClip>> music;
	if (!music.empty()) return;
	Engine engine;
	for (const char* address : {"title_intro", "title_loop", "day_intro", "day_loop"}) {
		const auto clip = AssetHandle<SoundClip>::Load(AssetKey(address));
		while (!clip->isDone()) {
			WorkerPool::WaitUntilIdle(WorkerLimit);
			engine.Step(0);
		}
		music.push_back(clip->asset());
	}
}

} // namespace

// The simulated device and the game's process, in construction order.
struct TestPlayer::Parts {
	// Created once per process, so it must not use the seeded generator: that would change the later ids of the first
	// test only.
	const std::string sessionId = SessionIDProvider().GetSessionID();
	SeededGuids ids{Seed};
	TestClock clock;
	TestDevice device;
	Replaced<AppLifecycle> lifecycle{AppLifecycle::MakeDefault()};
	Replaced<Input> input{Input::MakeDefault()};
	TestFolder folder;
	Replaced<ILocalNotifications> notifications{ILocalNotifications::MakeDefault()};
	PlayLog log;
	Screenshots screenshots;
	std::optional<Engine> engine;
	Ref<AppScope> run;
	Ref<AppScope> endingRun; // the run that has requested a restart
	Token restartBinding;
	int restartsSeen = 0;
	int restartsAwaited = 0;

	void EndProcess() {
		engine.reset();
		NetworkConnection::StopNetworkConnectionChecks();
		OptionsPopupViewController::ForgetRememberedOptions();
		GameRestartHandler::ForgetProcess();
		LocalPersistencePlayer::ForgetPlayer();
	}
	void ForgetProcess() {
		AppLifecycle::Use(AppLifecycle::MakeDefault());
		Input::Use(Input::MakeDefault());
		folder.RestartProcess();
	}

	// A restart resets the event channels, so each run of the game needs a new subscription.
	void WatchForRestart() {
		AppScope* present = engine->world.Find<AppScope>();
		if (!present) return;
		run = present;
		if (restartBinding) restartBinding->Dispose();
		restartBinding = GameRestartEvent::Bind([this](RestartReason why) {
			if (endingRun) return;
			endingRun = run;
			++restartsSeen;
			log.NoteRestart(NameOf(why));
		});
	}
	~Parts() {
		EndProcess();
		if (restartBinding) restartBinding->Dispose();
	}
};

TestPlayer::TestPlayer(Closed) {
	Catalogue::Open({ContentFolder});
	KeepMusicInMemory();
	GameRestartHandler::ForgetProcess(); // those of tests that start the game in another way
	parts = std::make_unique<Parts>();
	Random::Seed(Seed);
	RegisterEngineComponents();
	RegisterGameComponents();
	parts->device.reachable = Reachability::NotReachable;
}

TestPlayer::TestPlayer(PreparedSave save, const Prepare& prepare) : TestPlayer(Closed()) { Start(save, prepare); }

TestPlayer::~TestPlayer() {
	parts->EndProcess();
	if (std::uncaught_exceptions() > 0) return;
	const std::string problems = parts->log.TakeProblems() + parts->log.unmetExpectations();
	if (!problems.empty()) ADD_FAILURE() << problems << parts->log.tail();
}

void TestPlayer::Fail(const std::string& problem) {
	throw PlayFailure(problem + "\n\nOn the screen:\n" + DescribeScreen() + parts->log.tail());
}

// Lifecycle.

void TestPlayer::ShipFeatureFlags(std::string_view json) {
	const std::string folder = parts->folder.path() + "/overrides";
	std::filesystem::create_directories(folder);
	Files::WriteAllText(folder + "/FeatureFlags.json", json);
	Catalogue::Open({ContentFolder, folder});
}

void TestPlayer::Start(PreparedSave save, const Prepare& prepare) {
	if (parts->engine) Fail("The game runs already");
	parts->engine.emplace();
	Scenes::Load(SceneNames::Boot);
	if (save != PreparedSave::Nothing || prepare) {
		// There is one frame between loading the save and the game's scene, which fills the caches from it.
		const auto isSaveRead = [this] {
			return parts->run && parts->run->scope() && Get<DataPersistenceService>().isReady();
		};
		WaitUntil("the save to be read", isSaveRead, StartLimit);
		if (parts->engine->world.Find<GameScope>()) Fail("The game has used its save before it could be prepared");
		SaveBuilder builder(scope());
		builder.Fill(save);
		if (prepare) prepare(builder);
		Get<DataPersistenceService>().ForceSave();
	}
	WaitUntilUp();
}

void TestPlayer::WaitUntilUp() {
	WaitUntil("the loading screen to go", &GameScope::IsGameUp, StartLimit);
	parts->log.ForgetLines();
}

void TestPlayer::Quit() {
	parts->log.NoteAction("Quit");
	AppLifecycle::Current().RaiseQuit();
	parts->EndProcess();
	parts->ForgetProcess();
}

DiskImage TestPlayer::ReadDisk() const { return DiskImage(parts->folder.path()); }

void TestPlayer::Kill(const DiskImage& disk) {
	parts->log.NoteAction("Kill");
	parts->EndProcess();
	WorkerPool::WaitUntilIdle(WorkerLimit);
	// Reverts everything that the destructors have written.
	disk.Restore();
	parts->ForgetProcess();
}

void TestPlayer::Reopen(TimeSpan closedFor) {
	Quit();
	parts->clock.Pass(closedFor.totalSeconds());
	Start();
}

void TestPlayer::Pause() {
	parts->log.NoteAction("Pause");
	AppLifecycle::Current().EnterBackground();
	WorkerPool::WaitUntilIdle(WorkerLimit);
}

void TestPlayer::Resume(TimeSpan pausedFor) {
	parts->log.NoteAction("Resume");
	parts->clock.Pass(pausedFor.totalSeconds());
	AppLifecycle::Current().EnterForeground();
	Step();
}

void TestPlayer::Sleep(TimeSpan time) {
	parts->log.NoteAction("Sleep");
	parts->clock.now = parts->clock.now + time;
	parts->device.up = parts->device.up + time;
	Step();
}

void TestPlayer::Restart() {
	GameRestartEvent::Trigger(RestartReason::Debugging);
	WaitForRestart();
}

void TestPlayer::WaitForRestart() {
	if (parts->log.announcedRestarts() <= parts->restartsAwaited) ExpectRestart();
	const int wanted = ++parts->restartsAwaited;
	WaitUntil("a restart", [&] { return parts->restartsSeen >= wanted; });
	WaitUntil("the end of the run", [this] { return !parts->endingRun; });
	WaitUntilUp();
}

// Time.

void TestPlayer::PlayFrame(double seconds) {
	if (parts->engine && parts->run && parts->run->scope() && parts->engine->world.Find<GameScope>()) {
		if (!seesDailyOffer) Get<IStoreWriter>().SetDailyOfferShown(true);
		if (!seesTutorials) Get<CampaignTutorials>().UseList([](auto&...) { return CampaignTutorials::Tutorials(); });
	}
	if (!parts->engine) Fail("The game is closed");
	if (AppLifecycle::Current().isPaused()) Fail("No frames run while the game is paused");
	parts->clock.Pass(seconds);
	parts->engine->Step(seconds);
	WorkerPool::WaitUntilIdle(WorkerLimit);
	// HTTP responses take real time, and simulated time would otherwise run into their timeouts first.
	if (pausesForNetwork && parts->device.reachable != Reachability::NotReachable)
		std::this_thread::sleep_for(NetworkPause);
	if (!parts->run) parts->WatchForRestart();
	if (const std::string problems = parts->log.TakeProblems(); !problems.empty()) Fail(problems);
}

bool TestPlayer::PlayUntil(const std::function<bool()>& condition, double limit) {
	for (double waited = 0; !condition(); waited += FrameSeconds) {
		if (waited >= limit) return false;
		PlayFrame(FrameSeconds);
	}
	return true;
}

void TestPlayer::Step(int frames) {
	for (int frame = 0; frame < frames; ++frame) PlayFrame(FrameSeconds);
}

void TestPlayer::Wait(double seconds, double frameSeconds) {
	const int frames = std::max(1, static_cast<int>(std::ceil(seconds / frameSeconds)));
	for (int frame = 0; frame < frames; ++frame) PlayFrame(seconds / frames);
}

void TestPlayer::WaitUntil(std::string_view description, const std::function<bool()>& condition, double limit) {
	if (!PlayUntil(condition, limit)) Fail(fmt::format("Waited {} s in vain for {}", limit, description));
}

Object& TestPlayer::WaitFor(std::string_view selector, double limit) {
	WaitUntil(selector, [&] { return Sees(selector); }, limit);
	return *ScreenQuery::FindVisible(selector).back();
}

void TestPlayer::WaitForText(std::string_view part, double limit) {
	WaitUntil(fmt::format("the text \"{}\"", part), [&] { return SeesText(part); }, limit);
}

void TestPlayer::WaitUntilGone(std::string_view selector, double limit) {
	WaitUntil(fmt::format("the end of {}", selector), [&] { return !Sees(selector); }, limit);
}

// Input.

Vector2 TestPlayer::Reach(std::string_view description, const Finder& find) {
	parts->log.NoteAction(description);
	ScreenQuery::Aim aim{.obstacle = "the game is closed"};
	const auto isInReach = [&] {
		if (!parts->engine) return false;
		const ScreenQuery::Aim before = std::exchange(aim, AimAt(find()));
		return aim.obstacle.empty() && before.obstacle.empty() && (aim.point - before.point).length() < RestingSpeed;
	};
	if (PlayUntil(isInReach, DefaultTimeout)) return aim.point;
	Fail(fmt::format("{} failed: {}", description, aim.obstacle.empty() ? "it does not stop moving" : aim.obstacle));
}

Vector2 TestPlayer::Reach(std::string_view action, std::string_view selector) {
	return Reach(fmt::format("{} {}", action, selector), [selector] { return ScreenQuery::Find(selector); });
}

void TestPlayer::Touch(Vector2 screenPoint, double seconds) {
	Input::Current().Press(screenPoint);
	Wait(seconds);
	Release();
}

void TestPlayer::Tap(std::string_view selector) { Touch(Reach("Tap", selector), FrameSeconds); }

void TestPlayer::Tap(const Object& object) {
	const Ref<Object> target(const_cast<Object*>(&object));
	const auto find = [&target] { return target ? std::vector{target.get()} : std::vector<Object*>(); };
	Touch(Reach("Tap " + object.path(), find), FrameSeconds);
}

void TestPlayer::TapText(std::string_view text) {
	const auto find = [text] {
		return ScreenQuery::FindLabels([text](std::string_view each) { return each == text; });
	};
	Touch(Reach(fmt::format("Tap \"{}\"", text), find), FrameSeconds);
}

void TestPlayer::TapAt(Vector2 screenPoint) {
	parts->log.NoteAction(fmt::format("Tap at {} {}", screenPoint.x, screenPoint.y));
	Touch(screenPoint, FrameSeconds);
}

void TestPlayer::LongPress(std::string_view selector, double seconds) { Touch(Reach("LongPress", selector), seconds); }

void TestPlayer::Hold(std::string_view selector) {
	Input::Current().Press(Reach("Hold", selector));
	Step();
}

void TestPlayer::Release() {
	Input::Current().Release();
	Step();
}

void TestPlayer::DragBetween(Vector2 from, Vector2 to) {
	Input::Current().Press(from);
	Step();
	for (int frame = 1; frame <= DragFrames; ++frame) {
		Input::Current().Move(from + (to - from) * (static_cast<float>(frame) / DragFrames));
		Step();
	}
	Step(RestFrames);
	Release();
}

void TestPlayer::Drag(std::string_view selector, Vector2 by) {
	const Vector2 from = Reach("Drag", selector);
	DragBetween(from, from + by);
}

void TestPlayer::DragOnto(std::string_view selector, std::string_view target) {
	const Vector2 from = Reach("Drag", selector);
	DragBetween(from, ScreenQuery::VisibleRect(WaitFor(target))->middle());
}

void TestPlayer::Wheel(std::string_view selector, float notches) {
	Input::Current().Move(Reach("Wheel", selector));
	Input::Current().TurnWheel({0, notches});
	Step();
	WaitUntil("the list to come to rest", [this] {
		return std::ranges::none_of(parts->engine->world.FindAll<ScrollView>(),
			[](const ScrollView* list) { return list->velocity() != Vector2(); });
	});
}

void TestPlayer::ScrollUntil(std::string_view list, const std::function<bool()>& condition) {
	for (int turn = 0; !condition(); ++turn) {
		const ScrollView* view = WaitFor(list).FindInChildren<ScrollView>();
		const bool isAtEnd = view && view->vertical && turn > 0 && view->normalizedPosition().y == 0;
		if (isAtEnd || turn == MaxScrolls) Fail(fmt::format("Scrolled through all of {} in vain", list));
		Wheel(list, -1);
	}
}

void TestPlayer::Type(std::string text) {
	parts->log.NoteAction("Type " + text);
	WaitUntil("a text input to take the focus", [] { return TextInput::Focused() && IsGateOpen(); });
	Input::Current().Type(std::move(text));
	Step();
}

void TestPlayer::Press(Key key) {
	parts->log.NoteAction("Press " + std::string(NameOf(key)));
	WaitUntil("the input gate to open", &IsGateOpen);
	Input::Current().PressKey(key);
	Step();
	Input::Current().ReleaseKey(key);
	Step();
}

// Screen queries.

int TestPlayer::Count(std::string_view selector) const {
	return static_cast<int>(ScreenQuery::FindVisible(selector).size());
}

bool TestPlayer::SeesText(std::string_view part) const {
	return !ScreenQuery::FindLabels([part](std::string_view text) { return text.contains(part); }).empty();
}

bool TestPlayer::CanTap(std::string_view selector) const { return AimAt(ScreenQuery::Find(selector)).obstacle.empty(); }

std::string TestPlayer::TextOf(std::string_view selector) {
	const std::optional<std::string> text = ScreenQuery::TextIn(WaitFor(selector));
	if (!text) Fail(fmt::format("{} shows no label", selector));
	return *text;
}

void* TestPlayer::FindVisible(const ComponentType::Cast& cast) const {
	if (!parts->engine) return nullptr;
	const std::vector<Component*> components = parts->engine->world.FindAll<Component>();
	for (auto each = components.rbegin(); each != components.rend(); ++each) {
		void* found = (*each)->type().As(**each, cast);
		if (found && ScreenQuery::VisibleRect((*each)->object())) return found;
	}
	return nullptr;
}

std::string TestPlayer::DescribeScreen() const { return parts->engine ? ScreenQuery::Describe() : "nothing\n"; }

void TestPlayer::ResizeWindow(int width, int height) { parts->screenshots.ResizeWindow(width, height); }

void TestPlayer::Picture(std::string_view name) { parts->screenshots.Save(name); }

// Expected errors and restarts, and access to the game's internals.

void TestPlayer::ExpectError(std::string part) { parts->log.ExpectError(std::move(part)); }

void TestPlayer::TolerateError(std::string part) { parts->log.TolerateError(std::move(part)); }

void TestPlayer::ExpectRestart() { parts->log.ExpectRestart(); }

Scope& TestPlayer::scope() {
	const GameScope* game = parts->engine ? parts->engine->world.Find<GameScope>() : nullptr;
	if (game && game->services()) return *game->services();
	if (!parts->run || !parts->run->scope()) Fail("The game has no services now");
	return *parts->run->scope();
}

Object& TestPlayer::Show(const std::string& templateAddress) {
	parts->log.NoteAction("Show " + templateAddress);
	Scope& services = scope();
	Object& shown = Templates::Get(templateAddress)
						->Instantiate(&World::Current().Find<UIParent>()->object(), &services);
	Step();
	return shown;
}

TestDevice& TestPlayer::device() { return parts->device; }

TestClock& TestPlayer::clock() { return parts->clock; }
