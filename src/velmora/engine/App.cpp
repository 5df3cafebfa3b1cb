#include "velmora/engine/App.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/DesktopSettings.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/FolderLock.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/device/StartMoments.h"
#include "velmora/engine/device/Window.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/net/Uploads.h"
#include "velmora/engine/phone/desktop/DesktopLinks.h"
#include "velmora/engine/picture/Renderer.h"
#include "velmora/engine/picture/TexturePage.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/sound/Mixer.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"

#include <SDL2/SDL.h>
#include <malloc.h>

#include <chrono>
#include <csignal>
#include <cstdlib>
#include <optional>
#include <thread>

namespace velmora {

namespace {

constexpr double frameLength = 1.0 / 60;
constexpr double WorkerLimit = 2; // seconds
constexpr std::chrono::milliseconds SoundFadeOut{50}; // the mixer's fade and the buffers before it
constexpr int UploadPollMilliseconds = 50;
constexpr int SignalPollMilliseconds = 1000; // signals are no window events
constexpr int MessageMilliseconds = 20'000;

using Time = std::chrono::steady_clock;

volatile std::sig_atomic_t hasHungUp = 0;

// SDL turns SIGINT and SIGTERM into a closed window. A closed terminal gets the same chance to save.
void HandleSignals() {
	hasHungUp = 0;
	const auto former = std::signal(SIGHUP, [](int) { hasHungUp = 1; });
	if (former == SIG_IGN) std::signal(SIGHUP, SIG_IGN); // started by nohup
	std::signal(SIGPIPE, SIG_IGN);
}

void UseFolders(const std::string& data) {
	// Mesa maps its shader cache into memory, which ends the process (SIGBUS) on a full disk. Our few shaders compile
	// as fast without it.
	::setenv("MESA_SHADER_CACHE_DISABLE", "true", false);
	if (!data.empty()) {
		Folders::UseFolder(data);
		// Otherwise the graphics driver keeps its shader cache in the home folder.
		::setenv("XDG_CACHE_HOME", Files::Join(data, "cache").c_str(), true);
	}
	// On a full disk the game still starts.
	Log::Guard("Making the app's folders", [] { Folders::Current().Create(); });
	Catalogue::Open({Folders::Current().shipped});
}

// Where the desktop has no message box, the title of an empty window has to do.
void ShowError(const std::string& title, const std::string& message) {
	if (SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), message.c_str(), nullptr) == 0) return;
	if (!Window::HasScreen() || SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return;
	constexpr int Centered = SDL_WINDOWPOS_CENTERED;
	if (SDL_Window* window = SDL_CreateWindow(message.c_str(), Centered, Centered, 800, 60, 0)) {
		for (SDL_Event event; SDL_WaitEventTimeout(&event, MessageMilliseconds) && event.type != SDL_QUIT;) {
		}
		SDL_DestroyWindow(window);
	}
	SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Claim(std::optional<FolderLock>& lock, const App& app) {
	try {
		lock.emplace(Folders::Current().device);
	} catch (const FolderInUseException& failure) {
		const std::string message = app.title + " is already running: " + failure.message();
		// A player who started it from its icon sees no terminal.
		if (app.frames == 0) ShowError(app.title, message);
		throw FolderInUseException(message);
	}
}

// Counts the exceptions logged during its lifetime, and decides whether a run with a fixed number of frames passed.
class SmokeTest {
public:
	explicit SmokeTest(const App& app) : app(app) {}
	~SmokeTest() { binding->Dispose(); }

	void Judge() const {
		if (!app.frames || !app.isUp || (exceptions == 0 && app.isUp())) return;
		Log::Error(exceptions > 0 ? "The game met an exception" : "The game did not come up within the given frames");
		ExitStatus::Current().code = ExitStatus::Failure;
	}

private:
	const App& app;
	int exceptions = 0;
	Token binding = Log::lines().Bind([this](const LogLine& line) { exceptions += line.kind == LogKind::Exception; });
};

// Steps the engine until the window closes. A fixed number of frames runs unthrottled, with a fixed time step, and also
// in a hidden window.
class Frames {
public:
	Frames(const App& app, Engine& engine, Window& window) : app(app), engine(engine), window(window) {
		// Present, with its wait for vsync, is the first step of the next frame.
		disposables.Add(engine.loop.Insert(Phase::TimeUpdate, Placement::First(), "Picture", [this] { ShowLast(); }));
	}
	~Frames() { disposables.Dispose(); }

	void Run() {
		auto last = Time::now();
		for (int frame = 1; TakeEvents(); ++frame) {
			if (AppLifecycle::Current().isPaused()) {
				if (!WaitWhilePaused()) return;
				last = Time::now();
			}
			// The screenshot must show every texture, even those still being decoded.
			if (frame == app.frames && !app.picture.empty()) TexturePages::BringAll();
			const auto now = Time::now();
			engine.Step(app.frames ? frameLength : std::chrono::duration<double>(now - last).count());
			last = now;
			if (frame == app.frames) return;
			// Loading takes real time, which unthrottled frames would not give it.
			if (app.frames) WorkerPool::WaitUntilIdle(WorkerLimit);
		}
	}

private:
	// Forwards the system's events. False when the player closes the window.
	bool TakeEvents() {
		bool open = !hasHungUp;
		for (SDL_Event event; SDL_PollEvent(&event);) {
			if (app.frames == 0) AppLifecycle::Current().Take(event);
			Input::Current().Take(event);
			open = open && event.type != SDL_QUIT;
		}
		return open;
	}

	// While the app is paused no frames run and the sound device is closed; only the window's events are handled, and
	// the responses that uploads wait for.
	bool WaitWhilePaused() {
		SendLastWork();
		std::this_thread::sleep_for(SoundFadeOut);
		Mixer::Current().CloseDevice();
		while (AppLifecycle::Current().isPaused()) {
			const bool isSending = HttpRequest::isAnyUploading();
			SDL_WaitEventTimeout(nullptr, isSending ? UploadPollMilliseconds : SignalPollMilliseconds);
			if (isSending) MainThread::RunPosted();
			if (!TakeEvents()) return false;
		}
		Mixer::Current().OpenDevice();
		return true;
	}

	void ShowLast() {
		window.Present();
		if (app.frames) return;
		// Caps the frame rate where the display has no vsync.
		std::this_thread::sleep_until(
			shown + std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(frameLength * 0.95)));
		shown = Time::now();
	}

	const App& app;
	Engine& engine;
	Window& window;
	Disposables disposables;
	Time::time_point shown = Time::now();
};

} // namespace

void App::Quit() {
	SDL_Event event{};
	event.type = SDL_QUIT;
	SDL_PushEvent(&event);
}

void App::MoveToBack() {
	if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_MinimizeWindow(window);
}

int App::Run() const {
	// Else each thread, also of the graphics driver, gets a malloc arena of its own and keeps there what it frees.
	mallopt(M_ARENA_MAX, 1);
	MainThread::Claim();
	std::set_terminate([] {
		Log::Escaped(std::current_exception(), "The process", true);
		std::abort();
	});
	HandleSignals();
	UseFolders(data);
	std::optional<FolderLock> lock;
	if (isSingleInstance) Claim(lock, *this);
	if (Catalogue::Has("device", ".json")) ReadShipped<DesktopSettings>("device").Apply();
	SetPlayerRegion(Device::Current().culture());
	if (!link.empty()) ILinks::Use(std::make_shared<DesktopLinks>(link));
	RegisterEngineComponents();
	if (registerComponents) registerComponents();

	if (frames == 0 && !Window::HasScreen()) Log::Warning("There is no screen, so nothing will be seen.");
	StartMoments::Current().beforePicture = DateTime::UtcNow();
	Window window(title, 540, 960);
	Renderer renderer(window);
	Mixer::Current().OpenDevice();
	Picture lastFrame;
	{
		SmokeTest smokeTest(*this);
		Engine engine;
		renderer.Join(engine.loop);
		engine.draw = [&renderer] { renderer.DrawScenes(); };
		if (start) start();
		Scenes::CarryOut();
		Frames(*this, engine, window).Run();
		smokeTest.Judge();
		if (!picture.empty()) lastFrame = window.ReadPixels();
		// The player is not kept waiting for the last uploads. Whoever starts the app again takes them over.
		window.Hide();
		AppLifecycle::Current().RaiseQuit();
		Mixer::Current().SetPaused(true);
		if (lock) lock->AnnounceEnd();
		std::signal(SIGINT, SIG_DFL); // a second Ctrl-C ends the wait
		FinishUploads([&lock] { return lock && lock->isAwaited(); });
	}
	MainThread::Close();
	Owned::FreeReleased();
	// Written last, so that a failure cannot keep the game from saving.
	if (!picture.empty()) Png::Write(picture, lastFrame);
	return ExitStatus::Current().code;
}

} // namespace velmora
