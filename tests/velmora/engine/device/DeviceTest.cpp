/*
 * Checks what the app learns about its machine and how window events, sleep and quitting become
 * notices. The device tests read the real machine or set single values through TestDevice. The
 * lifecycle tests bind handlers to a fresh AppLifecycle and compare what they heard as one string
 * or list. Notices follow changes of state, so repeated events of the same meaning are heard once.
 */
#include "velmora/engine/device/Device.h"

#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/Exception.h"
#include "velmora/base/Version.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/tasks/MainThread.h"

#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

#include <thread>

TEST(Device, KnowsThisMachine) {
	const Device device;
	EXPECT_EQ(device.platform, "Linux");
	EXPECT_EQ(device.system.find("Linux"), 0u);
	EXPECT_GT(device.memorySize, 100);
	EXPECT_GT(device.memoryUsed(), 1'000'000);
	EXPECT_GE(device.processorCount, 1);
	EXPECT_EQ(device.deviceId, Device().deviceId);
	EXPECT_FALSE(device.language.empty());
	const DateTime now = DateTime::UtcNow();
	EXPECT_LT(device.bootTime(), now);
	// Two readings taken one after the other may differ a little, but not by 100 milliseconds.
	EXPECT_LT((device.bootTime() - Device().bootTime()).Duration().totalMilliseconds(), 100);
}

TEST(Device, IsNamedBeforeItsFolders) {
	Device& device = Device::Current();
	const std::string name = device.packageId();
	EXPECT_TRUE(name.starts_with("tests")) << name;
	// Setting up the folders fixes the package id: from here on a change throws and the name
	// stays.
	const TestFolder folder;
	EXPECT_THROW(device.SetPackageId("com.example.late"), InvalidOperationException);
	EXPECT_EQ(device.packageId(), name);
}

TEST(Device, WritesCultureAndTimeZone) {
	TestDevice device;
	device.language = "pt";
	device.country = "BR";
	EXPECT_EQ(Device::Current().culture(), "pt-BR");
	device.country = "";
	EXPECT_EQ(Device::Current().culture(), "pt");

	// The sign stands once, before hours and minutes together.
	const std::pair<TimeSpan, const char*> zones[] = {
		{TimeSpan(2, 0, 0), "+02:00"}, {TimeSpan(0, 0, 0), "+00:00"}, {-TimeSpan(3, 30, 0), "-03:30"}};
	for (const auto& [offset, text] : zones) {
		device.offset = offset;
		EXPECT_EQ(Device::Current().timeZoneText(), text);
	}
}

TEST(Device, OpensOnlyWebAndMail) {
	for (const char* address : {"https://example.com/a?b=c", "HTTP://example.com", "mailto:help@example.com"}) {
		EXPECT_TRUE(Device::IsOpenable(address)) << address;
	}
	// Besides other schemes, this refuses paths, anything that looks like an option, and web
	// addresses with a space or line break.
	for (const char* address :
		{"", "file:///etc/passwd", "--version", "javascript:1", "https://a b", "https://a\n", "/bin/sh"}) {
		EXPECT_FALSE(Device::IsOpenable(address)) << address;
	}
}

// Hands the event straight to the current AppLifecycle without SDL's queue, so the one under test
// must be put in use first.
static void Happen(SDL_WindowEventID id) {
	SDL_Event event{};
	event.type = SDL_WINDOWEVENT;
	event.window.event = static_cast<Uint8>(id);
	AppLifecycle::Current().Take(event);
}

TEST(AppLifecycle, FollowTheWindow) {
	const auto notices = AppLifecycle::MakeDefault();
	const auto former = AppLifecycle::Use(notices);
	std::string heard;
	notices->paused().Bind([&](bool paused) { heard += paused ? "pause " : "resume "; });
	notices->background().Bind([&] { heard += "background "; });
	notices->foreground().Bind([&] { heard += "foreground "; });
	notices->focused().Bind([&](bool focused) { heard += focused ? "focus " : "blur "; });
	notices->quit().Bind([&] { heard += "quit "; });

	Happen(SDL_WINDOWEVENT_SHOWN);
	Happen(SDL_WINDOWEVENT_FOCUS_LOST);
	Happen(SDL_WINDOWEVENT_MINIMIZED);
	Happen(SDL_WINDOWEVENT_HIDDEN);
	Happen(SDL_WINDOWEVENT_RESTORED);
	Happen(SDL_WINDOWEVENT_FOCUS_GAINED);
	notices->RaiseQuit();
	notices->RaiseQuit();
	// Minimizing and hiding together give one pause and one background, and the way back runs in
	// reverse, foreground before resume. The two calls of RaiseQuit give one quit and one
	// background.
	EXPECT_EQ(heard, "blur pause background foreground resume focus quit background ");
	// The handlers refer to local variables, so this AppLifecycle must not stay in use after the
	// test.
	AppLifecycle::Use(former);
}

TEST(AppLifecycle, SleepIsAPauseButEndsNone) {
	TestDevice device;
	const auto notices = AppLifecycle::MakeDefault();
	std::string heard;
	notices->paused().Bind([&](bool paused) { heard += paused ? "pause " : "resume "; });
	// An hour that passes between two calls of NoticeSleep counts as a sleep.
	const auto sleep = [&] {
		notices->NoticeSleep();
		device.up = device.up + TimeSpan::FromHours(1);
		notices->NoticeSleep();
	};
	sleep();
	EXPECT_EQ(heard, "pause resume ");
	notices->EnterBackground();
	sleep();
	// In the background the app is already paused. The sleep adds no second pause, and above all
	// no resume, which would wake an app nobody sees.
	EXPECT_EQ(heard, "pause resume pause ");
}

TEST(AppLifecycle, AHandlerThatThrowsLeavesTheAppRunning) {
	RecordingLog log;
	TestDevice device;
	const auto notices = AppLifecycle::MakeDefault();
	const auto fail = [] { throw Exception("the host's fault"); };
	for (auto* event : {&notices->quit(), &notices->background(), &notices->foreground()}) event->Bind(fail);
	notices->NoticeSleep();
	device.up = device.up + TimeSpan::FromHours(1);
	notices->NoticeSleep();
	EXPECT_FALSE(notices->isPaused());
	notices->RaiseQuit();
	// The sleep raises background and foreground, and quitting raises quit and background: four
	// failures, each caught and logged.
	EXPECT_EQ(log.Count(LogKind::Exception, "the host's fault"), 4);
}

TEST(AppLifecycle, FromAnotherThreadArriveOnTheMainThread) {
	// Makes the test's thread the main thread, which the handler checks.
	MainThread::Claim();
	const auto notices = AppLifecycle::MakeDefault();
	std::vector<int> levels;
	notices->lowMemory().Bind([&](int level) {
		EXPECT_TRUE(MainThread::isCurrent());
		levels.push_back(level);
	});
	std::thread([&] { notices->RaiseLowMemory(15); }).join();
	// The other thread's notice waits for RunPosted. The one raised on the main thread below is
	// heard at once.
	EXPECT_TRUE(levels.empty());
	MainThread::RunPosted();
	notices->RaiseLowMemory(15);
	EXPECT_EQ(levels, (std::vector<int>{15, 15}));
}
