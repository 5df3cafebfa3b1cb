#include "velmora/platform/sampler/Nimbel.h"

#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/PerformanceMonitor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/sampler/NimbelConfig.h"
#include "velmora/platform/sampler/statistics/FrameStats.h"
#include "velmora/platform/sampler/streamers/NimbelDebugStreamer.h"
#include "velmora/platform/sampler/streamers/NimbelProfilingStreamer.h"

#include <gtest/gtest.h>

using namespace velmora::Sampler;

namespace {

struct PhoneMonitor : IPerformanceMonitor {
	std::vector<float> metrics{30, 1, 5, 0, 0, 0, 0};
	int reads = 0;

	bool Start() override { return true; }
	void Stop() override {}
	bool isRunning() const override { return true; }
	std::vector<float> Read() override { return ++reads, metrics; }
};

class NimbelTest : public testing::Test {
protected:
	NimbelTest() { config.enabled = true; }
	~NimbelTest() override { nimbel->Dispose(); }

	void Start(const std::string& marker = "M") {
		nimbel->Configure(config);
		nimbel->StartMarker(marker);
	}
	void Play(std::initializer_list<double> frameRates) {
		for (const double rate : frameRates) engine.Step(1 / rate);
	}
	float Value(const std::string& key) { return Parse<float>(nimbel->GetHalvexFormattedData().At(key)); }
	std::string Keys() {
		std::string keys;
		for (const auto& [key, value] : nimbel->GetHalvexFormattedData()) keys += key + " ";
		return keys;
	}

	TestFolder folder;
	TestDevice device;
	TestClock clock;
	Engine engine;
	NimbelConfig config;
	const std::shared_ptr<Nimbel> nimbel = Make<Nimbel>();
};

} // namespace

TEST(FrameStats, SummarisesTheDistribution) {
	const FrameRateCache cache;
	FrameRateStats rates(cache, 1);
	for (const float rate : {30, 30, 30, 60, 60, 60, 60, 60}) rates.AddMeasurement(rate);
	std::vector<NimbelStat> stats;
	rates.PopulateStats(stats);
	const NimbelStat expected[] = {{"Min", 30}, {"Max", 60}, {"Med", 60.5}, {"Stb", 0.625}, {"Mae", 11.25},
		{"Vrb", 30.0f / 7}, {"Qt1", 30.5}, {"Qt3", 60.5}};
	ASSERT_EQ(stats.size(), std::size(expected));
	for (std::size_t i = 0; i < stats.size(); ++i) {
		EXPECT_STREQ(stats[i].name, expected[i].name);
		EXPECT_FLOAT_EQ(stats[i].value, expected[i].value);
	}
}

TEST_F(NimbelTest, OnlyTheFirstConfigurationCounts) {
	nimbel->Configure({});
	config.loggers.frameRateLogger.enabled = true;
	Start();
	Play({60});
	EXPECT_EQ(Keys(), "");
	EXPECT_TRUE(nimbel->GetHalvexFormattedMetadata().empty());
}

TEST_F(NimbelTest, FewSamplesGiveNoQuartilesAndHugeOnesLandInTheLastBucket) {
	config.minimumSamples = 4;
	config.loggers.frameTimeLogger.enabled = true;
	Start("Boss_Fight 2");
	Play({1e-9, 1e-9, 1e-9});
	EXPECT_EQ(Keys(), "");
	Play({1000});
	EXPECT_EQ(Replace(Keys(), "BossFight2_FrameTimeLogger_", ""), "Min Max Stb Mae Vrb ");
	Play({10});
	EXPECT_EQ(Value("BossFight2_FrameTimeLogger_Med"), 66.5);
}

TEST_F(NimbelTest, TheWarmUpCountsFiniteValuesAfterAStartAndAChangeOfFocus) {
	config.warmUpFrames = 4;
	config.loggers.frameRateLogger.enabled = config.loggers.frameTimeLogger.enabled = true;
	config.loggers.lowPowerModeLogger.enabled = true; // reads nothing on a desktop
	Start();
	Play({2, 4, 32});
	nimbel->StartMarker("M");
	Play({16});
	AppLifecycle::Current().RaiseFocused(false);
	AppLifecycle::Current().RaiseFocused(true);
	Play({1, 1, 128});
	EXPECT_EQ(Value("M_FrameRateLogger_Min"), 16);
	EXPECT_EQ(Value("M_FrameRateLogger_Max"), 128);
	EXPECT_FLOAT_EQ(Value("M_FrameRateLogger_Mae"), (28 + 44 + 0) / 3.0f);
}

TEST_F(NimbelTest, MarkersKeepTheirOwnStatisticsUntilCleared) {
	config.loggers.frameRateLogger.enabled = true;
	Start("A");
	nimbel->StartMarker("B");
	Play({32});
	nimbel->StopMarker("A");
	Play({8});
	EXPECT_EQ(Value("A_FrameRateLogger_Min"), 32);
	EXPECT_EQ(Value("B_FrameRateLogger_Min"), 8);

	nimbel->ClearData(false);
	nimbel->StartMarker("B_");
	Play({16});
	EXPECT_THROW(nimbel->GetHalvexFormattedData(), ArgumentException);
	nimbel->ClearData(true);
	Play({16});
	EXPECT_EQ(Keys(), "");
}

TEST_F(NimbelTest, SplitsTheFrameIntoItsSegments) {
	const auto spend = [this](Phase phase, double milliseconds) {
		engine.loop.Insert(phase, Placement::Last(), "Work", [=, this] { clock.running += milliseconds / 1000; });
	};
	spend(Phase::TimeUpdate, 9);
	spend(Phase::Initialization, 1);
	spend(Phase::Layout, 5);
	spend(Phase::Cleanup, 2);
	engine.draw = [this] { clock.running += 0.004; };
	for (LoggerData* each : {&config.loggers.segmentedIdleTimeLogger, &config.loggers.segmentedOtherTimeLogger,
			 &config.loggers.segmentedRenderTimeLogger, &config.loggers.segmentedUpdateTimeLogger}) {
		each->enabled = true;
	}
	config.subsystems.slowSessionMonitor = {true, 0.02f};
	Start();
	Play({60, 60, 60});
	for (const auto& [segment, time] : {std::pair("Idle", 9), {"Other", 3}, {"Render", 4}, {"Update", 5}})
		EXPECT_NEAR(Value(Format("M_Segmented{0}TimeLogger_Min", segment)), time, 0.001) << segment;
	EXPECT_EQ(nimbel->GetHalvexFormattedMetadata().At("SlowSessionPercentile"), "1");
}

TEST_F(NimbelTest, ExpensiveReadingsAreThrottled) {
	const auto phone = std::make_shared<PhoneMonitor>();
	const Replaced<IPerformanceMonitor> replaced(phone);
	config.loggers.memoryLowEventLogger.enabled = config.loggers.batteryStatusLogger.enabled = true;
	device.charge.state = BatteryState::Full;
	Start();
	Play({60});
	device.charge.state = BatteryState::Discharging;
	phone->metrics[2] = 9;
	for (int second = 0; second < 11; ++second) {
		clock.Pass(1);
		Play({60});
	}
	EXPECT_EQ(phone->reads, 2);
	EXPECT_EQ(Value("M_MemoryLowEventLogger_Max"), 4);
	EXPECT_FLOAT_EQ(Value("M_BatteryStatusLogger_Avg"), 11.0f / 12);
	const auto metadata = nimbel->GetHalvexFormattedMetadata({.overrideQuality = "high"});
	EXPECT_EQ(metadata.size(), 9u);
	EXPECT_EQ(metadata.At("MemoryLowEventCount"), "9");
	EXPECT_EQ(metadata.At("QualityLevel"), "high");
}

TEST_F(NimbelTest, StreamersShowAndRecordTheReadings) {
	Object& screen = Object::Make("Screen");
	screen.Add<Rectangle>().SetSize({1080, 1920});
	nimbel->AddStreamer(SharedFrom(&screen.Add<NimbelDebugStreamer>()));
	nimbel->AddStreamer(SharedFrom(&screen.Add<NimbelProfilingStreamer>()));
	config.loggers.frameRateLogger.enabled = true;
	Start("Café");
	Play({2});

	std::string shown;
	for (const Label* label : screen.FindAllInChildren<Label>()) shown += label->text() + "|";
	EXPECT_EQ(shown, "Nimbel Profiling Active|Markers||Café||Latest Readings||FrameRateLogger|2.000|");
	EXPECT_EQ(ToHex(Files::ReadAllBytes(Files::Join(Folders::Current().persistent, "nimbel_readings.bin"))),
		"01"
		"04"
		"4361663F"
		"00"
		"00000040");
}
