/*
 * Runs the app's clock inside a stepped Engine against local HTTP and datagram servers, and checks
 * when it trusts a time, when it stands still and when it asks again. The times served to
 * AppDateTime are counted from the fixture's start, so a result shows which answer the clock
 * followed. Moving device.boot plays the part of a changed device clock, and
 * folder.RestartProcess() separates two runs of the app. The AppDateTime tests put their settings
 * in place before the engine starts, and call UtcNow() before they use Instance().
 */
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestClock.h"
#include "kit/TestDatagramServer.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/platform/time/AppDateTime.h"
#include "velmora/platform/time/SafeDateTime.h"
#include "velmora/platform/time/TimeSettings.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

// Absorbs the time a test takes and the fraction of a second lost in whole-second answers. The
// times it has to tell apart differ by minutes or more.
constexpr TimeSpan tolerance(5 * TimeSpan::TicksPerSecond);

// Builds a 48-byte NTP reply whose transmit time, at bytes 40 to 47, is the given time. The
// default first byte 0x24 means version 4, mode 4, which is a server's answer.
std::string ReplyOf(DateTime time, char firstByte = 0x24, char stratum = 2) {
	std::string reply(48, '\0');
	reply[0] = firstByte;
	reply[1] = stratum;
	// The cast keeps the low 32 bits, as the protocol's field does, so the count starts again from
	// zero in February 2036.
	const auto seconds = static_cast<std::uint32_t>((time - DateTime(1900, 1, 1)).ticks() / TimeSpan::TicksPerSecond);
	for (int i = 0; i < 4; ++i) {
		reply[40 + i] = static_cast<char>(seconds >> (24 - 8 * i));
	}
	reply[44] = '\x80'; // half a second
	return reply;
}

class ClockTest : public testing::Test {
protected:
	TestFolder folder;
	RecordingLog log;
	TestDevice device;
	TestServer http;
	// The server reads these on its own thread.
	std::mutex ntpLock;
	std::optional<std::string> ntpReply;
	std::atomic<int> ntpRequests = 0;
	// Declared after the lock and the reply that its callback uses, so it is destroyed before
	// them.
	TestDatagramServer ntp{[this](const std::string& request) {
		// 0x23 is version 4, mode 3: a client's request, with all other bytes zero.
		EXPECT_EQ(request, "\x23" + std::string(47, '\0'));
		++ntpRequests;
		const std::lock_guard guard(ntpLock);
		return ntpReply;
	}};
	void SetNtpReply(std::string reply) {
		const std::lock_guard guard(ntpLock);
		ntpReply.emplace(std::move(reply));
	}
	const DateTime start = DateTime::UtcNow();

	std::shared_ptr<PlatformSettings> SettingsOf(bool usesNtp, bool usesHttp) const {
		TimeSettings time;
		if (usesNtp) time.ntpServers = {"127.0.0.1"};
		if (usesHttp) time.httpAddress = http.url();
		time.ntpPort = ntp.port();
		JsonValue sections;
		sections["Time"] = ToJsonValue(time);
		return std::make_shared<PlatformSettings>(sections);
	}
	// The body is whole Unix seconds with a line break at the end, which the clock has to accept.
	void AnswerHttp(DateTime time) { http.Answer("GET", "/", {.body = std::to_string(time.unixSeconds()) + "\n"}); }

	static bool StepUntil(Engine& engine, const std::function<bool()>& test) { return ::StepUntil(engine, 0.02, test); }
	void ExpectNear(DateTime time, DateTime expected) const {
		EXPECT_LT((time - expected).Duration(), tolerance) << time.ToText() << " is not " << expected.ToText();
	}
};

} // namespace

TEST_F(ClockTest, StandsStillUntilAServerAnswersThenFollowsIt) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, true));
	AnswerHttp(start.AddDays(3));
	Engine engine;
	const DateTime first = AppDateTime::UtcNow();
	ExpectNear(first, start);
	// Long enough for a running clock to show another value, so the equality below proves that
	// this one stands still.
	std::this_thread::sleep_for(std::chrono::milliseconds(2));
	EXPECT_EQ(AppDateTime::UtcNow(), first);

	AppDateTime& clock = *AppDateTime::Instance();
	std::vector<bool> notices;
	// The notice goes out before the flag changes: during the call validated() still gives the old
	// value.
	const Token token = AppDateTime::OnValidationChanged().Bind([&](bool isValidated) {
		EXPECT_NE(clock.validated(), isValidated);
		notices.push_back(isValidated);
	});
	ASSERT_TRUE(StepUntil(engine, [&] { return clock.validated(); }));
	ExpectNear(AppDateTime::UtcNow(), start.AddDays(3));
	EXPECT_EQ(AppDateTime::UtcNow().kind(), DateTimeKind::Utc);
	EXPECT_EQ(notices, std::vector{true});
	token->Dispose();

	// The platform's other clock learns nothing from this one.
	ExpectNear(SafeDateTime::UtcNow(), start);
}

TEST_F(ClockTest, PrefersTheTimeProtocolAndRefusesRepliesWithoutTime) {
	const Replaced<PlatformSettings> settings(SettingsOf(true, false));
	SetNtpReply(ReplyOf(start.AddDays(-2)));
	{
		Engine engine;
		AppDateTime::UtcNow();
		ASSERT_TRUE(StepUntil(engine, [&] { return AppDateTime::Instance()->validated(); }));
		ExpectNear(AppDateTime::UtcNow(), start.AddDays(-2));
	}
	EXPECT_EQ(NtpClock::ReadTransmitTime(ReplyOf(DateTime(2025, 6, 1, 12, 0, 0))),
		DateTime(2025, 6, 1, 12, 0, 0) + TimeSpan::FromMilliseconds(500));
	// 2040 lies past the rollover: 4417977600 seconds since 1900 are sent as 123010304, and the
	// reader has to place them in the later era.
	EXPECT_EQ(NtpClock::ReadTransmitTime(ReplyOf(DateTime(2040, 1, 1))).year(), 2040);
	// Refused are an empty reply, one a byte short, a client's mode 3, the strata 0 and 16, which
	// stand for no synchronized source, and a seconds field of zero, even though its fraction is
	// half a second.
	for (const std::string& reply : {std::string(), ReplyOf(start).substr(0, 47), ReplyOf(start, 0x23),
			 ReplyOf(start, 0x24, 0), ReplyOf(start, 0x24, 16), ReplyOf(DateTime(1900, 1, 1))})
		EXPECT_THROW(NtpClock::ReadTransmitTime(reply), FormatException);
}

TEST_F(ClockTest, TrustsAStoredOffsetWhileTheDeviceClockIsLeftAlone) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, true));
	// The first run gets the time and the second one an error, so the second run can know the five
	// hours only from what was stored.
	AnswerHttp(start.AddHours(5));
	http.Answer("GET", "/", {.status = 500});
	{
		Engine engine;
		AppDateTime::UtcNow();
		ASSERT_TRUE(StepUntil(engine, [&] { return AppDateTime::Instance()->validated(); }));
	}
	folder.RestartProcess();
	// A shift of nine seconds still counts as an untouched clock; the whole day further down does
	// not.
	device.boot = device.boot.AddSeconds(9);
	{
		Engine engine;
		ExpectNear(AppDateTime::UtcNow(), start.AddHours(5));
		engine.Step(0.1);
		EXPECT_TRUE(AppDateTime::Instance()->validated());
		// The server is asked even though the stored offset was accepted.
		EXPECT_TRUE(StepUntil(engine, [&] { return log.Has(LogKind::Warning, "Core: error while getting remote"); }));
	}
	// Set by a day between two runs: the game goes on where it stopped.
	device.boot = device.boot.AddDays(1);
	folder.RestartProcess();
	Engine engine;
	const DateTime stopped = AppDateTime::UtcNow();
	ExpectNear(stopped, start.AddHours(5));
	engine.Step(0.1);
	EXPECT_FALSE(AppDateTime::Instance()->validated());
	EXPECT_EQ(AppDateTime::UtcNow(), stopped);
}

TEST_F(ClockTest, NoticesOnResumeThatTheDeviceClockWasSetAndAsksAgain) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, true));
	// The answers differ by an hour, which shows whether the clock still follows the first one or
	// has asked again.
	AnswerHttp(start.AddHours(1));
	AnswerHttp(start.AddHours(2));
	Engine engine;
	AppDateTime::UtcNow();
	AppDateTime& clock = *AppDateTime::Instance();
	ASSERT_TRUE(StepUntil(engine, [&] { return clock.validated(); }));

	AppLifecycle::Current().EnterBackground();
	device.boot = device.boot.AddDays(7);
	// Bound only after the app went to the background, so it hears just the resume. By then the
	// clock must already have withdrawn its validation, so that no listener takes the old time for
	// a valid one.
	const Token resumed = AppLifecycle::Current().paused().Bind([&] { EXPECT_FALSE(clock.validated()); });
	AppLifecycle::Current().EnterForeground();
	resumed->Dispose();
	// Until the new answer arrives the clock keeps to the old time and does not jump by seven
	// days.
	ExpectNear(AppDateTime::UtcNow(), start.AddHours(1));
	ASSERT_TRUE(StepUntil(engine, [&] { return clock.validated(); }));
	ExpectNear(AppDateTime::UtcNow(), start.AddHours(2));

	// Whoever plays in a window need not leave the game for that.
	std::vector<bool> notices;
	const Token token = AppDateTime::OnValidationChanged().Bind([&](bool isValid) { notices.push_back(isValid); });
	device.boot = device.boot.AddDays(7);
	EXPECT_TRUE(StepUntil(engine, [&] { return notices.size() == 2; }));
	EXPECT_EQ(notices, (std::vector{false, true}));
	token->Dispose();

	// Kept at least every ten minutes, so that a crash costs no more.
	clock.SetLastValidTime(start.AddHours(2).AddMinutes(-9));
	engine.Step(0.1);
	// Nine minutes are below the limit, so the step left the value alone; the eleven minutes below
	// exceed it and are replaced by the current time.
	EXPECT_LT(clock.LastValidTime(), start.AddHours(2).AddMinutes(-8));
	clock.SetLastValidTime(start.AddHours(2).AddMinutes(-11));
	engine.Step(0.1);
	ExpectNear(clock.LastValidTime(), start.AddHours(2));
}

TEST_F(ClockTest, NeitherARestartNorAResumeLosesTheAnswer) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, true));
	struct Server {
		std::atomic<bool> isDown = false;
		std::atomic<int> answers = 0;
	};
	const auto server = std::make_shared<Server>();
	http.AnswerBy("GET", "/", [server, time = std::to_string(start.unixSeconds())](const TestRequest&) {
		if (server->isDown) return TestAnswer{.status = 503};
		++server->answers;
		// The request is counted at once but answered 0.3 seconds later, so the interruption falls
		// while the reply is still under way.
		return TestAnswer{.body = time, .delay = 0.3};
	});
	const std::function<void()> interruptions[] = {&Scenes::EndAll, [&] {
													   // From here on new requests get 503, so only a reply
													   // already under way can bring a time. Nothing clears
													   // the flag, which is why this case comes last.
													   server->isDown = true;
													   AppLifecycle::Current().EnterBackground();
													   AppLifecycle::Current().EnterForeground();
												   }};
	for (const auto& interrupt : interruptions) {
		folder.RestartProcess();
		// The count runs on through both rounds, so each round waits for an increase.
		const int before = server->answers;
		Engine engine;
		AppDateTime::UtcNow();
		ASSERT_TRUE(StepUntil(engine, [&] { return server->answers > before; }));
		interrupt();
		EXPECT_TRUE(StepUntil(engine, [&] { return AppDateTime::Instance()->validated(); })) << server->isDown;
	}
}

TEST_F(ClockTest, AsksAgainWhileItStandsStill) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, true));
	http.Answer("GET", "/", {.status = 503});
	AnswerHttp(start.AddHours(1));
	TestClock time;
	Engine engine;
	AppDateTime::UtcNow();
	ASSERT_TRUE(StepUntil(engine, [&] { return log.Has(LogKind::Warning, "Core: error while getting remote"); }));
	engine.Step(0.1);
	// A failure is not followed by another request at once; the second one comes after the 61
	// seconds passed below.
	EXPECT_EQ(http.requests().size(), 1u);
	time.Pass(61);
	EXPECT_TRUE(StepUntil(engine, [&] { return AppDateTime::Instance()->validated(); }));
}

TEST_F(ClockTest, TellsAboutAnswersThatAreNoTime) {
	// The second body is a well-formed number and is still refused as a date. The last one, "17",
	// would parse, but its transfer was cut off.
	const struct {
		TestAnswer answer;
		const char* message;
	} cases[] = {{{.body = "1700000000.5"}, "failed to parse text to date 1700000000.5"},
		{{.body = "253402300799"}, "failed to parse text to date 253402300799"}, // 9999-12-31T23:59:59
		{{.status = 503}, "503"}, {{.body = "17", .isCut = true}, "remote clock: "}};
	for (const auto& each : cases) {
		http.Answer("GET", "/time", each.answer);
		const auto clock = Make<HttpClock>(http.url("/time"), "remote clock: ");
		std::optional<SafeDateTimeClockSyncData> outcome;
		// Bound before Sync() so that the outcome cannot be missed; failures are reported through
		// the same event.
		const Token token = clock->onFinishSync().Bind([&](const SafeDateTimeClockSyncData& data) { outcome = data; });
		Engine engine;
		clock->Sync();
		ASSERT_TRUE(StepUntil(engine, [&] { return outcome.has_value(); }));
		EXPECT_FALSE(outcome->success || clock->IsReady());
		EXPECT_TRUE(outcome->ToText().contains("success = False")) << outcome->ToText();
	}
}

TEST_F(ClockTest, GoesByTheDeviceWhenThereIsNobodyToAsk) {
	const Replaced<PlatformSettings> settings(SettingsOf(false, false));
	// Works even before there is an engine.
	ExpectNear(AppDateTime::UtcNow(), start);
	Engine engine;
	const DateTime first = AppDateTime::UtcNow();
	std::this_thread::sleep_for(std::chrono::milliseconds(2));
	EXPECT_GT(AppDateTime::UtcNow(), first);
	engine.Step(0.1);
	AppLifecycle::Current().EnterBackground();
	AppLifecycle::Current().EnterForeground();
	// Without servers there is no confirmed time to keep, so neither a step nor a trip to the
	// background may store one.
	EXPECT_FALSE(Preferences::Current().Has("AppDateTime_LatestValidTime"));
}

TEST_F(ClockTest, WaitsForNoServerWhenTheAppEnds) {
	const Replaced<PlatformSettings> settings(SettingsOf(true, true));
	http.Answer("GET", "/", {.delay = 5});
	const auto begin = std::chrono::steady_clock::now();
	{
		Engine engine;
		AppDateTime::UtcNow();
		// Waits until the request has reached the server, so that the engine is destroyed with an
		// answer pending. That answer takes five seconds, and the limit of two covers start and
		// shutdown together.
		ASSERT_TRUE(StepUntil(engine, [&] { return !http.requests().empty(); }));
	}
	EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(2));
}
