/*
 * Checks the order in which log lines reach their handlers, and what they say about failures. The
 * recording log collects the lines, and Messages joins them into one text for comparison.
 */
#include "velmora/engine/Log.h"
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

class LogTest : public testing::Test {
protected:
	std::string Messages() {
		std::string all;
		for (const LogLine& line : log.lines) all += line.message + "\n";
		return all;
	}

	Engine engine;
	RecordingLog log;
};

TEST_F(LogTest, LinesOfAllThreadsKeepTheirOrder) {
	Log::Information("before");
	std::thread([] { Log::Information("on a worker"); }).join();
	Log::Information("after");
	EXPECT_EQ(Messages(), "before\non a worker\nafter\n");
	engine.Step(0.1);
	// The step must not deliver the worker's line a second time.
	EXPECT_EQ(log.lines.size(), 3u);
}

TEST_F(LogTest, HandlersMayLogAndFail) {
	Disposables handlers;
	handlers.Add(Log::lines().Bind([](const LogLine& line) {
		if (line.kind == LogKind::Warning) Log::Information("heard " + line.message);
	}));
	handlers.Add(Log::lines().Bind([this](const LogLine& line) { log.lines.push_back(line); }));
	handlers.Add(Log::lines().Bind([](const LogLine&) { throw std::runtime_error("no"); }));
	Log::Warning("a");
	handlers.Dispose();
	// Two handlers record, so each line appears twice. The line logged inside a handler waits
	// until all handlers had the first; delivered at once, it would stand between the two "a".
	EXPECT_EQ(Messages(), "a\na\nheard a\nheard a\n");
}

TEST_F(LogTest, AFailingCallbackIsFoundByItsObject) {
	struct Clumsy : Component {
		void OnStarted() override { throw std::runtime_error("tripped"); }
	};
	Object& screen = Object::Make("Screen");
	Object::Make("Card", &screen).Add<Clumsy>();
	engine.Step(0.1);
	Log::Warning("too small", &screen);
	EXPECT_EQ(Messages(), "OnStarted of Scene/Screen/Card failed: Exception: tripped\ntoo small (Scene/Screen)\n");
}

} // namespace
