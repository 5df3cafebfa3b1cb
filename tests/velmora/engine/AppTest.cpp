/*
 * Runs a whole App in each test and checks what it does from start to exit. The start callback
 * creates components, queues window events or sends requests, and Run returns after a given number
 * of frames or after App::Quit. Components and callbacks append to one string, so a single
 * comparison checks both which callbacks came and in which order. Where something must happen
 * while Run blocks the test, a second thread does it.
 */
#include "velmora/engine/App.h"
#include "kit/AppFixture.h"
#include "kit/RecordingLog.h"
#include "kit/TestServer.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/FolderLock.h"
#include "velmora/engine/device/Window.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>
#include <future>
#include <thread>

namespace {

// What the game of a test heard. It lives longer than the app.
std::string heard;
double longestFrame = 0;

// Writes a dot for each update and a word for each other callback.
class Listener : public Component {
public:
	void OnUpdate() override {
		heard += '.';
		longestFrame = std::max(longestFrame, Clock().frameTime);
	}
	void OnPause(bool paused) override {
		heard += paused ? "pause" : "resume";
		// The word gets from a worker to the main thread through Post, so it appears during a
		// pause just when posted work still runs then.
		if (paused) WorkerPool::Start([] { MainThread::Post([] { heard += "sent"; }); });
	}
	void OnQuit() override { heard += "quit"; }
	void OnDestroyed() override { heard += "destroyed"; }
	Task<> QuitLater() {
		for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
		App::Quit();
	}
};

// The player starts the app again while it ends.
class Successor : public Component {
public:
	void OnDestroyed() override {
		// The app still holds the lock here, so the other thread must wait. Had it got the lock or
		// an exception, the future would be ready before the 200 milliseconds are over.
		start = std::async(std::launch::async, [folder = Folders::Current().device] { const FolderLock lock(folder); });
		EXPECT_EQ(start.wait_for(std::chrono::milliseconds(200)), std::future_status::timeout);
	}
	// Static, because the destructor of a future from std::async waits for its thread. As a member
	// it would block the app's end while that thread waits for the app's lock.
	static inline std::future<void> start;
};

// Queues the event with SDL, so the app meets it later in its own loop.
void Happen(SDL_WindowEventID id) {
	SDL_Event event{};
	event.type = SDL_WINDOWEVENT;
	event.window.event = static_cast<Uint8>(id);
	SDL_PushEvent(&event);
}

class AppTest : public AppFixture {
protected:
	AppTest() {
		app.title = "Test";
		app.data = folder.path();
		heard.clear();
		longestFrame = 0;
	}

	App app;
};

TEST_F(AppTest, AGivenNumberOfFramesRunsThroughEvenUnseen) {
	app.frames = 4;
	app.picture = Files::Join(folder.path(), "last.png");
	app.start = [] {
		Object::Make("Listener").Add<Listener>();
		Happen(SDL_WINDOWEVENT_HIDDEN);
	};
	app.Run();
	// Hiding the window brings no pause here: all four updates run.
	EXPECT_EQ(heard, "....quitdestroyed");
	EXPECT_EQ(longestFrame, 1.0 / 60);
	EXPECT_TRUE(Files::Exists(app.picture));
}

TEST_F(AppTest, WhoeverWaitsForAWindowWithoutAScreenIsTold) {
	const RecordingLog log;
	app.start = &App::Quit;
	app.Run();
	// Holds on machines with and without a screen, as the warning is expected exactly when there
	// is none.
	EXPECT_EQ(log.Has(LogKind::Warning, "There is no screen"), !Window::HasScreen());
}

// It would be mapped into memory, and writing to that kills the process when the disk is full.
TEST_F(AppTest, TheGraphicsDriverKeepsNoShaderCache) {
	app.frames = 1;
	app.start = [] {};
	app.Run();
	EXPECT_FALSE(Files::FolderExists(std::getenv("XDG_CACHE_HOME")));
}

TEST_F(AppTest, GivenFramesFailUnlessTheGameCameUpWithoutAnException) {
	const struct {
		bool isUp, throws;
		int code;
	} cases[] = {{true, false, 0}, {false, false, 1}, {true, true, 1}};
	for (const auto& each : cases) {
		// Each case gets its own status, so a failure in one cannot change the code of the next.
		const Replaced<ExitStatus> status(ExitStatus::MakeDefault());
		app.frames = 1;
		app.isUp = [&each] { return each.isUp; };
		app.start = [&each] {
			if (each.throws) Scenes::Load("NoSuchScene");
		};
		EXPECT_EQ(app.Run(), each.code);
	}
}

TEST_F(AppTest, QuitsInOrderWhenThePictureCannotBeWritten) {
	app.frames = 1;
	app.picture = Files::Join(folder.path(), "nowhere/last.png");
	app.start = [] { Object::Make("Listener").Add<Listener>(); };
	EXPECT_ANY_THROW(app.Run());
	EXPECT_EQ(heard, ".quitdestroyed");
}

TEST_F(AppTest, QuitsInOrderWhenTheTerminalCloses) {
	// A parent such as nohup can hand down SIGHUP as ignored, and an ignored signal is dropped
	// when raised.
	std::signal(SIGHUP, SIG_DFL);
	app.frames = 5;
	app.start = [] {
		Object::Make("Listener").Add<Listener>();
		std::raise(SIGHUP);
	};
	EXPECT_EQ(app.Run(), 0);
	// There is no dot, so the signal ends the run before the first of the five updates.
	EXPECT_EQ(heard, "quitdestroyed");
}

TEST_F(AppTest, QuitsOnceUploadsHadTimeToArriveWhateverTheServerDoes) {
	std::promise<void> end;
	TestServer server;
	// This answer waits for a promise that is kept after Run has returned, so the app has to give
	// up on the request by itself.
	server.AnswerBy("POST", "/save", [answer = end.get_future().share()](const TestRequest&) {
		answer.wait();
		return TestAnswer{};
	});
	server.Answer("POST", "/slow", {.delay = 4});
	HttpRequest upload(server.url("/save"), "POST");
	HttpRequest slow(server.url("/slow"), "POST");
	app.start = [&] {
		upload.Send();
		slow.Send();
		App::Quit();
	};
	app.Run();
	EXPECT_EQ(server.requests("/save").size(), 1u);
	EXPECT_FALSE(upload.isDone());
	EXPECT_TRUE(slow.isDone());
	end.set_value();
}

TEST_F(AppTest, UploadsAreAnsweredDuringAPauseHoweverLate) {
	TestServer server;
	server.Answer("POST", "/save", {.delay = 3});
	HttpRequest upload(server.url("/save"), "POST");
	std::promise<void> answer;
	std::thread player;
	app.start = [&] {
		Object::Make("Listener").Add<Listener>();
		Happen(SDL_WINDOWEVENT_MINIMIZED);
		upload.Send([&](const HttpResponse&) {
			heard += "answered";
			answer.set_value();
		});
		player = std::thread([&] {
			// The limit lets a lost answer end in a failed comparison instead of a test that
			// hangs.
			answer.get_future().wait_for(std::chrono::seconds(9));
			App::Quit();
		});
	};
	app.Run();
	player.join();
	// Without a dot or a resume in between, the answer must have arrived during the pause.
	EXPECT_EQ(heard, "pausesentansweredquitdestroyed");
}

TEST_F(AppTest, ASecondInstanceLeavesTheFolderAlone) {
	const FolderLock first(Folders::Current().device);
	app.frames = 1;
	app.isSingleInstance = true;
	app.start = [] { heard += "started"; };
	// The test itself holds the lock, and the exception comes before the start callback can run.
	EXPECT_THROW(app.Run(), FolderInUseException);
	EXPECT_EQ(heard, "");
}

TEST_F(AppTest, ASecondInstanceWaitsForOneThatEnds) {
	app.frames = 1;
	app.isSingleInstance = true;
	app.start = [] { Object::Make("Successor").Add<Successor>(); };
	app.Run();
	// Waits for the other thread and rethrows whatever its lock threw.
	EXPECT_NO_THROW(Successor::start.get());
}

TEST_F(AppTest, ASecondInstanceTakesOverFromUploadsThatHang) {
	std::promise<void> end;
	TestServer server;
	server.AnswerBy("POST", "/save", [answer = end.get_future().share()](const TestRequest&) {
		answer.wait();
		return TestAnswer{};
	});
	HttpRequest upload(server.url("/save"), "POST");
	std::future<void> successor;
	Stopwatch time;
	app.isSingleInstance = true;
	app.start = [&] {
		upload.Send();
		successor = std::async(std::launch::async, [folder = Folders::Current().device] {
			// While the app runs, the lock throws at once and is tried again. Once the app is
			// ending, the lock may wait instead.
			while (true) {
				try {
					const FolderLock lock(folder);
					return;
				} catch (const FolderInUseException&) { // until the first begins to end
					std::this_thread::sleep_for(std::chrono::milliseconds(1));
				}
			}
		});
		// Starts the count at the request to quit, so that coming up is not included.
		time.Restart();
		App::Quit();
	};
	app.Run();
	EXPECT_LT(time.seconds(), 8);
	successor.get();
	end.set_value();
}

TEST_F(AppTest, PausedTimeCountsInNoFrameAndHoldsUpNoRequest) {
	std::thread player;
	app.start = [&player] {
		Object::Make("Listener").Add<Listener>().QuitLater().Forget();
		Happen(SDL_WINDOWEVENT_MINIMIZED);
		player = std::thread([] {
			std::this_thread::sleep_for(std::chrono::seconds(1));
			Happen(SDL_WINDOWEVENT_RESTORED);
		});
	};
	app.Run();
	player.join();
	EXPECT_EQ(heard, "pausesentresume...quitdestroyed");
	// The pause lasts a second, so a frame that included it would exceed 0.9. The three dots after
	// the resume are the frames QuitLater waits for.
	EXPECT_LT(longestFrame, 0.9);
}

} // namespace
