#include "kit/OnlineFixture.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/phone/TelemetrySource.h"
#include "velmora/platform/telemetry/GameMetrics.h"
#include "velmora/platform/telemetry/Instruments.h"
#include "velmora/platform/telemetry/PlatformTelemetry.h"

#include <future>
#include <thread>

using namespace velmora::Telemetry;

namespace {

struct PhoneLibraries : ITelemetrySource {
	std::weak_ptr<ITelemetryObserver> observer;
	void SetObserver(std::weak_ptr<ITelemetryObserver> given) override { observer = given; }
};

// Without the five global tags.
std::string TagsOf(const DataPoint& point) {
	std::string text;
	for (const Attribute& each : point.attributes | std::views::drop(5))
		text += each.key + "=" + each.value.stringValue + " ";
	return text;
}

class TelemetryTest : public OnlineFixture {
protected:
	// The end of the platform exports once more.
	~TelemetryTest() override {
		if (platform) platform->Dispose();
	}
	void Start(double samplingRate = 1, bool hasGameMetrics = false) { Start(Builder(), samplingRate, hasGameMetrics); }
	void Start(VelmoraPlatformBuilder builder, double samplingRate = 1, bool hasGameMetrics = false) {
		TelemetryOptions options;
		options.SetSamplingRate(samplingRate);
		options.gameMetrics.enabled = hasGameMetrics;
		Build(builder.WithTelemetry(options));
		telemetry().onFlush().Bind([this](const auto& flushed) {
			++flushes;
			for (const Metric& metric : *flushed) exported[metric.name].push_back(metric);
		});
	}
	PlatformTelemetry& telemetry() { return dynamic_cast<PlatformTelemetry&>(*platform->telemetry); }
	IPlatformMetrics& metrics() { return telemetry().metrics(); }
	static void Flush() {
		AppLifecycle::Current().RaiseBackground();
		AppLifecycle::Current().RaiseForeground();
	}

	std::map<std::string, std::vector<Metric>> exported;
	int flushes = 0;
};

} // namespace

TEST_F(TelemetryTest, TheCollectorGetsOpenTelemetryJson) {
	Start();
	const auto counter = metrics().CreateCounter("Load time-ms");
	counter->Add(1, {{"Service Host", "api/V1"}});
	counter->Add(1, {{"Service Host", "api/V1"}});
	const auto histogram = metrics().CreateHistogram("wait", "how long", "ms", {}, {5, 1, 10});
	for (const double value : {5.0, 0.5, 7.0, 11.0}) histogram->Observe(value);
	// A later export, with the platform's own figures, may overtake the first.
	ServerRequest request;
	WaitFor([&] {
		for (const ServerRequest& each : services.requests("/v1/metrics"))
			if (request.body.empty() && each.body.contains("\"bucketCounts\":[1,1,1,1]")) request = each;
		return !request.body.empty();
	});

	EXPECT_EQ(request.Header("Content-Type"), "application/json");
	EXPECT_FALSE(request.HasHeader("Velmora-Platform-Player-Id"));
	for (const char* part :
		{R"({"resourceMetrics":[{"resource":{"attributes":[{"key":"service.name","value":{"stringValue":"project:production"}}],"droppedAttributesCount":0},"scopeMetrics":[{"metrics":[{)",
			R"({"description":"","name":"load_time_ms","unit":"","sum":{"aggregationTemporality":1,"dataPoints":[{"asDouble":2,"attributes":[{"key":"game_id")",
			R"({"key":"service_host","value":{"stringValue":"api/v1"}}],"startTimeUnixNano":1)",
			R"("isMonotonic":true})",
			R"("name":"wait_ms","unit":"ms","histogram":{"aggregationTemporality":1,"dataPoints":[{"flags":1,"attributes")",
			R"("sum":23.5,"count":4,"min":0.5,"max":11)", R"("bucketCounts":[1,1,1,1]})"}) {
		EXPECT_TRUE(request.body.contains(part)) << part;
	}
}

TEST_F(TelemetryTest, AnExportCarriesOnlyWhatChanged) {
	Start();
	const auto gauge = metrics().CreateGauge("level");
	Flush();
	Flush();
	ASSERT_EQ(exported["level"].size(), 1u);
	EXPECT_TRUE(exported["level"][0].gauge->dataPoints.empty());

	gauge->Set(5, {{"a", "1"}, {"b", "2"}});
	gauge->Set(3, {{"a", "1"}, {"b", "2"}});
	gauge->Set(9, {{"b", "2"}, {"a", "1"}, {"game_id", "project"}, {"long", std::string(197, 'x')}});
	EXPECT_THROW(gauge->Set(1, {{"game_id", "another"}}), ArgumentException);
	Flush();
	const auto& points = exported["level"].at(1).gauge->dataPoints;
	ASSERT_EQ(points.size(), 2u);
	EXPECT_EQ(points[0].asDouble, 3);
	EXPECT_EQ(TagsOf(points[1]), "b=2 a=1 ");
	EXPECT_TRUE(log.Has(LogKind::Warning, "should have at most 200 characters."));
}

TEST_F(TelemetryTest, ANameBelongsToOneInstrument) {
	Start();
	EXPECT_EQ(metrics().CreateCounter("hits", "first"), metrics().CreateCounter("hits", "second"));
	EXPECT_THROW(metrics().CreateHistogram("hits"), ArgumentException);
	EXPECT_THROW(metrics().CreateCounter("other", "", "", {{"platform", "x"}}), ArgumentException);
}

TEST_F(TelemetryTest, ALogHandlerMayWaitForAnotherThreadThatMeasures) {
	Build(Builder().WithLoggerOptions({PlatformLogLevel::Debug}));
	metrics().CreateCounter("first");
	std::future<void> other;
	const Token handler = Log::lines().Bind([&](const LogLine& line) {
		if (other.valid() || !line.message.contains("Adding instrument")) return;
		other = std::async(std::launch::async, [this] { metrics().CreateCounter("first"); });
		EXPECT_EQ(other.wait_for(std::chrono::seconds(5)), std::future_status::ready);
	});
	metrics().CreateCounter("second");
	EXPECT_TRUE(other.valid());
	handler->Dispose();
}

TEST_F(TelemetryTest, ASessionThatIsNotSampledKeepsItsData) {
	Start(0);
	metrics().CreateCounter("hits")->Add(4);
	Flush();
	telemetry().UpdateSamplingRate(1.5);
	Flush();
	EXPECT_EQ(flushes, 0);
	telemetry().UpdateSamplingRate(1);
	Flush();
	EXPECT_EQ(exported["hits"].at(0).sum->dataPoints.at(0).asDouble, 4);
}

TEST_F(TelemetryTest, OneFlushLoopRunsAndOnlyInTheForeground) {
	Start(0);
	const auto countTasks = [this] {
		engine.Step(0);
		return TaskRun::liveTasks();
	};
	const int tasks = countTasks();
	AppLifecycle::Current().RaiseBackground();
	EXPECT_EQ(countTasks(), tasks - 1);
	AppLifecycle::Current().RaiseForeground();
	Flush();
	AppLifecycle::Current().RaiseForeground();
	EXPECT_EQ(countTasks(), tasks);
	platform->Dispose();
	AppLifecycle::Current().RaiseForeground();
	EXPECT_EQ(countTasks(), 0);
}

TEST_F(TelemetryTest, TheExportOfAPauseLeavesWithoutAnotherFrame) {
	Start();
	AppLifecycle::Current().RaiseBackground();
	EXPECT_TRUE(RunUntil([this] { return !services.requests("/v1/metrics").empty(); }));
	AppLifecycle::Current().RaiseForeground();
}

TEST_F(TelemetryTest, TheLastMetricsArriveAlthoughThePlatformIsDisposed) {
	Start();
	metrics().CreateCounter("hits")->Add(1);
	platform->Dispose();
	EXPECT_TRUE(RunUntil([this] {
		return std::ranges::any_of(services.requests("/v1/metrics"),
			[](const ServerRequest& each) { return each.body.contains("\"name\":\"hits\""); });
	}));
}

TEST_F(TelemetryTest, TheSessionIsExportedHoweverThePlayerLeaves) {
	for (const auto leave : {&AppLifecycle::EnterBackground, &AppLifecycle::RaiseQuit}) {
		const Replaced<AppLifecycle> lifecycle(AppLifecycle::MakeDefault());
		exported.clear();
		Start(Builder().WithAnalytics());
		metrics().CreateCounter("hits")->Add(1);
		(AppLifecycle::Current().*leave)();
		for (const char* name :
			{"hits", "velmora.game.session_time_ms", "velmora.platform.sdk.analytics.session_duration"})
			EXPECT_EQ(exported[name].size(), 1u) << name;
	}
}

TEST_F(TelemetryTest, EightThreadsAddingDuringFlushesSumExactly) {
	constexpr int Threads = 8;
	constexpr int Additions = 100'000;
	Start();
	const auto counter = metrics().CreateCounter("hits");
	std::atomic<int> finished = 0;
	std::vector<std::jthread> threads;
	for (int i = 0; i < Threads; ++i) {
		threads.emplace_back([&] {
			for (int n = 0; n < Additions; ++n) counter->Add(1);
			++finished;
		});
	}
	const auto sum = [this] {
		int total = 0;
		for (const Metric& metric : exported["hits"]) {
			for (const NumberDataPoint& point : metric.sum->dataPoints) total += point.asDouble;
		}
		return total;
	};
	while (finished < Threads) {
		engine.Step(FrameLength);
		std::this_thread::sleep_for(std::chrono::milliseconds(5));
	}
	WaitFor([&] { return sum() >= Threads * Additions; });
	EXPECT_EQ(sum(), Threads * Additions);
}

TEST_F(TelemetryTest, GameMetricsRecordOnlyTheSessionWhileSwitchedOff) {
	Start();
	GameMetrics::Instance().IncrementOccurence("wins");
	Flush();
	EXPECT_EQ(exported["velmora.game.session_time_ms"].at(0).histogram->dataPoints.at(0).count, 1);
	EXPECT_FALSE(exported.contains("velmora.game.wins"));
}

TEST_F(TelemetryTest, GameMetricsTrackAlsoAfterARestart) {
	GameMetrics& game = GameMetrics::Instance();
	Start(1, true);
	game.IncrementOccurence("wins");
	Start(1, true);
	game.IncrementOccurence("wins");
	const auto tags = std::make_shared<MetricTags>(MetricTags{{"a", "1"}, {"b", "2"}});
	game.StartTracking("match", tags);
	game.StartTracking("match");
	game.EndTracking("match", {{"b", "3"}});
	game.EndTracking(GameManagedMetric::MatchmakingTime);
	Log::Exception(std::make_exception_ptr(Exception("unhandled")));
	Flush();

	EXPECT_TRUE(tags->empty());
	EXPECT_EQ(TagsOf(exported["velmora.game.match_ms"].at(0).histogram->dataPoints.at(0)), "b=3 a=1 ");
	EXPECT_EQ(exported["velmora.game.wins"].at(0).sum->dataPoints.at(0).asDouble, 1);
	EXPECT_EQ(exported["velmora.game.exception_count"].at(0).sum->dataPoints.at(0).asDouble, 1);
	EXPECT_TRUE(log.Has(LogKind::Error, "Metric match has already started tracking"));
	EXPECT_TRUE(log.Has(LogKind::Error, "Metric matchmaking_time has not started tracking"));
}

TEST_F(TelemetryTest, ThePhonesLibrariesRecordByTheExportedName) {
	const auto phone = std::make_shared<PhoneLibraries>();
	const Replaced<ITelemetrySource> replaced(phone);
	Start();
	const auto observer = phone->observer.lock();
	const std::string name = observer->CreateHistogram("Native", "", "ms", R"({"env":"qa"})", "[1, 5]");
	observer->ObserveHistogram(name, 3, "no JSON");
	observer->AddCounter("Native", 1, "");
	observer->SetGauge(name, 1, "");
	Flush();

	const HistogramDataPoint point = exported["native_ms"].at(0).histogram->dataPoints.at(0);
	EXPECT_EQ(point.bucketCounts, (std::vector{0, 1, 0}));
	EXPECT_EQ(TagsOf(point), "env=qa ");
	EXPECT_TRUE(log.Has(LogKind::Warning, "Exception when deserializing json tags: "));
	EXPECT_TRUE(log.Has(LogKind::Error, "Could not find instrument to update native counter"));
	EXPECT_TRUE(log.Has(LogKind::Warning, "Could not cast instrument to IGauge"));
}
