#include "kit/RecordingLog.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/logging/SessionIDProvider.h"
#include "velmora/platform/core/threading/PlatformThreading.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

struct Lines : ILocalLogger {
	std::vector<JsonValue> lines;
	void Log(PlatformLogLevel, const std::string& message) override { lines.push_back(JsonValue::Parse(message)); }
	const JsonValue& last() const { return lines.back(); }
};

class LoggerTest : public testing::Test {
protected:
	RecordingLog console;
	std::shared_ptr<FakeIdentification> identification = std::make_shared<FakeIdentification>();
	std::shared_ptr<PlatformThreading> threading = Make<PlatformThreading>();
	std::shared_ptr<Lines> written = std::make_shared<Lines>();
	std::shared_ptr<PlatformLogger> root = MakeRoot(PlatformLogLevel::Info);

	std::shared_ptr<PlatformLogger> MakeRoot(PlatformLogLevel level) {
		return PlatformLoggerBuilder(identification, threading, PlatformLoggerOptions{level, false})
			.SetLocalLogger(written)
			.Build();
	}
};

} // namespace

TEST_F(LoggerTest, WritesALineWithEverythingThatPlacesIt) {
	const auto store = root->Extend()->WithPrefix("[Store]");
	const auto failure = std::make_exception_ptr(TimeoutException("slow"));
	const LogFields fields{{"zeta", 1}, {"Alpha", "x"}, {"_id", 2.5}};
	const int line = __LINE__ + 1;
	store->LogError(failure, "Sold {0} of {1}", fields, {3, "seven"});
	JsonValue json = written->last();
	DateTime time;
	ASSERT_TRUE(TryParse(json["ClientTimestamp"].AsText(), time));
	EXPECT_LT(DateTime::UtcNow() - time, TimeSpan::FromSeconds(5));
	json["ClientTimestamp"] = json["StackTrace"] = "";
	EXPECT_EQ(json.Write(),
		R"({"ProjectID":"project","BundleID":"com.velmora.game","ProjectVersion":"0.25.0",)"
		R"("PlayerID":"0f8fad5b-d9cb-469f-a165-70867728950e","SessionID":")" +
			SessionIDProvider().GetSessionID() +
			R"(","ClientTimestamp":"","Level":"ERROR","Filename":"tests/velmora/platform/core/LoggerTest.cpp","LineNumber":)" +
			std::to_string(line) +
			R"(,"FunctionName":"TestBody","Metadata":{"_id":2.5,"Alpha":"x","zeta":1},)"
			R"("ErrorMessage":"slow","StackTrace":"","Message":"[Store] Sold 3 of seven"})");

	identification->fakePlayer->id.clear();
	root->LogInfo("{0} stays");
	EXPECT_TRUE(written->last()["PlayerID"].IsNull());
	EXPECT_TRUE(written->last()["ErrorMessage"].IsNull());
	EXPECT_EQ(written->last()["Message"].AsText(), "{0} stays");
}

TEST_F(LoggerTest, FieldsAndPrefixesComeFromTheWholeTree) {
	const auto parent = root->Extend()->WithPrefix("[A]")->WithFields({{"who", "parent"}, {"only", "parent"}});
	const auto child = parent->Extend()->WithPrefix("[B]")->WithField("who", "child");
	root->WithPrefix("[SDK]")->WithField("global", 1);
	child->LogInfo("x", {{"who", "call"}, {"global", 2}});
	EXPECT_EQ(written->last()["Message"].AsText(), "[SDK] [A] [B] x");
	EXPECT_EQ(written->last()["Metadata"].Write(), R"({"global":1,"only":"parent","who":"call"})");
	child->LogInfo("x");
	EXPECT_EQ(written->last()["Metadata"].Write(), R"({"global":1,"only":"parent","who":"child"})");
	parent->LogInfo("x");
	EXPECT_EQ(written->last()["Metadata"].Write(), R"({"global":1,"only":"parent","who":"parent"})");
}

TEST_F(LoggerTest, GlobalFieldsGivenToTheBuilderAreTexts) {
	PlatformLoggerBuilder builder(identification, threading, PlatformLoggerOptions{PlatformLogLevel::Info, false});
	builder.SetLocalLogger(written).WithGlobalField("number", 1).WithGlobalFields({{"flag", true}, {"text", "x"}});
	EXPECT_THROW(builder.WithGlobalFields({{"nothing", nullptr}}), ArgumentException);
	builder.Build()->LogInfo("x");
	EXPECT_EQ(written->last()["Metadata"].Write(), R"({"flag":"True","number":1,"text":"x"})");
}

TEST_F(LoggerTest, DropsLinesAboveItsLevel) {
	const struct {
		PlatformLogLevel level;
		std::size_t lines;
	} cases[] = {{PlatformLogLevel::Suppress, 0}, {PlatformLogLevel::Fatal, 1}, {PlatformLogLevel::Warn, 3},
		{PlatformLogLevel::Trace, 6}};
	for (const auto& each : cases) {
		written->lines.clear();
		const auto logger = MakeRoot(each.level)->Extend();
		logger->LogFatal("x");
		logger->LogError("x");
		logger->LogWarning("x");
		logger->LogInfo("x");
		logger->LogDebug("x");
		logger->LogTrace("x");
		EXPECT_EQ(written->lines.size(), each.lines) << NameOf(each.level);
	}
}

TEST_F(LoggerTest, WritesReadableLinesToTheConsole) {
	const auto logger = PlatformLoggerBuilder(identification, threading).Build();
	logger->LogWarning("Low on coins");
	logger->LogFatal("Out of coins");
	logger->LogInfo("Coins");
	EXPECT_EQ(console.Count(LogKind::Warning, "Low on coins\n{\n  \"ProjectID\": \"project\",\n"), 1);
	EXPECT_EQ(console.Count(LogKind::Error, "Out of coins\n"), 1);
	EXPECT_EQ(console.Count(LogKind::Information, "\"Metadata\": {},"), 1);
}

TEST_F(LoggerTest, OtherThreadsLogAtTheNextUpdatePoint) {
	Engine engine;
	std::thread([&] { root->LogInfo("from afar", {}, {1}); }).join();
	EXPECT_TRUE(written->lines.empty());
	engine.Step(0.01);
	EXPECT_EQ(written->lines.size(), 1u);
}

TEST_F(LoggerTest, ReportsEscapedFailuresUntilDisposed) {
	const auto failure = std::make_exception_ptr(TimeoutException("slow"));
	Log::Escaped(failure, "a test");
	ASSERT_EQ(written->lines.size(), 1u);
	EXPECT_EQ(written->last()["FunctionName"].AsText(), "UnhandledExceptionLogger");
	Log::Escaped(failure, "a test", true);
	ASSERT_EQ(written->lines.size(), 3u);
	EXPECT_EQ(written->lines[1]["Level"].AsText(), "FATAL");
	root->Dispose();
	Log::Escaped(failure, "a test");
	EXPECT_EQ(written->lines.size(), 3u);
}
