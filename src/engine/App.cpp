#include "engine/App.h"

#include "base/text/Format.h"
#include "engine/Engine.h"
#include "engine/EngineComponents.h"
#include "engine/Log.h"
#include "engine/assets/Assets.h"
#include "engine/device/AppLifecycle.h"
#include "engine/device/Device.h"
#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "engine/device/StartMoments.h"
#include "engine/device/Window.h"
#include "engine/phone/desktop/DesktopLinks.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/TexturePage.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Mixer.h"
#include "engine/tasks/MainThread.h"
#include "engine/ui/Input.h"

#include <SDL2/SDL.h>

#include <chrono>
#include <thread>

namespace {

constexpr double frameLength = 1.0 / 60;

using Time = std::chrono::steady_clock;

void UseFolders(const std::string& data) {
	if (!data.empty()) Folders::Use(std::make_shared<Folders>(Folders::In(data)));
	Folders::Current().Create();
	Catalogue::Open({Folders::Current().shipped});
}

// Steps the engine until the window closes. A given number of frames runs as fast as it can, always with the same
// times, and also in a hidden window.
class Frames {
public:
	Frames(const App& app, Engine& engine, Window& window) : app(app), engine(engine), window(window) {
		// The wait for the display lies in the frame's first step.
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
			// The last frame shows everything, however fast the frames before it were.
			if (frame == app.frames && !app.picture.empty()) TexturePages::BringAll();
			const auto now = Time::now();
			engine.Step(app.frames ? frameLength : std::chrono::duration<double>(now - last).count());
			last = now;
			if (frame == app.frames) return;
		}
	}

private:
	// Hands over what the system has to say. False when the player closes the window.
	bool TakeEvents() {
		bool open = true;
		for (SDL_Event event; SDL_PollEvent(&event);) {
			if (app.frames == 0) AppLifecycle::Current().Take(event);
			Input::Current().Take(event);
			open = open && event.type != SDL_QUIT;
		}
		return open;
	}

	// While the app is paused no frames run; only the window is listened to.
	bool WaitWhilePaused() {
		while (AppLifecycle::Current().isPaused()) {
			SDL_WaitEventTimeout(nullptr, 250);
			if (!TakeEvents()) return false;
		}
		return true;
	}

	void ShowLast() {
		window.Present();
		if (app.frames) return;
		// Displays that do not hold the picture back would let the game run hot.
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

}  // namespace

void App::Quit() {
	SDL_Event event{};
	event.type = SDL_QUIT;
	SDL_PushEvent(&event);
}

void App::MoveToBack() {
	if (SDL_Window* window = SDL_GL_GetCurrentWindow()) SDL_MinimizeWindow(window);
}

void App::Run() const {
	MainThread::Claim();
	std::set_terminate([] {
		Log::Escaped(std::current_exception(), "The process", true);
		std::abort();
	});
	UseFolders(data);
	SetPlayerRegion(Device::Current().culture());
	if (!link.empty()) ILinks::Use(std::make_shared<DesktopLinks>(link));
	RegisterEngineComponents();
	registerComponents();

	StartMoments::Current().beforePicture = DateTime::UtcNow();
	Window window(title, 540, 960);
	Renderer renderer(window);
	Mixer::Current().OpenDevice();
	{
		Engine engine;
		renderer.Join(engine.loop);
		engine.draw = [&renderer] { renderer.DrawScenes(); };
		start();
		Scenes::CarryOut();
		Frames(*this, engine, window).Run();
		if (!picture.empty()) Png::Write(picture, window.ReadPixels());
		AppLifecycle::Current().RaiseQuit();
	}
	MainThread::Close();
	Owned::FreeReleased();
}
