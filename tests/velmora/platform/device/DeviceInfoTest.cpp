#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/core/logging/PlatformLogger.h"
#include "velmora/platform/core/threading/PlatformThreading.h"
#include "velmora/platform/device/DeviceInfoAnalytics.h"
#include "velmora/platform/device/PlatformApplicationEvents.h"
#include "velmora/platform/device/PlatformDeviceInfo.h"
#include "velmora/platform/device/QJXAppsInfo.h"

#include <gtest/gtest.h>

namespace {

class DeviceInfoTest : public testing::Test {
protected:
	Engine engine;
	RecordingLog log;
	TestDevice device;
	std::shared_ptr<AppLifecycle> notices = Make<AppLifecycle>();
	Replaced<AppLifecycle> replaced{notices};
	std::shared_ptr<PlatformApplicationEvents> events = Make<PlatformApplicationEvents>();
	std::shared_ptr<FakeAnalytics> analytics = std::make_shared<FakeAnalytics>();
};

} // namespace

TEST_F(DeviceInfoTest, ReadsTheFactsAgainInTheForeground) {
	device.brand = "Maker";
	device.codeName = "m1";
	device.language = "en";
	device.country = "GB";
	device.offset = TimeSpan(-5, -30, 0);
	const auto info = Make<PlatformDeviceInfo>(*events);
	EXPECT_EQ(info->system().platform, PlatformType::Android);
	EXPECT_EQ(info->system().android->androidId, device.deviceId);
	EXPECT_EQ(info->region().timeZoneOffset, "-05:30");
	device.language = "pt";
	EXPECT_EQ(info->region().languageCode, "en");
	notices->RaiseForeground();
	EXPECT_EQ(info->region().ToText(), "RegionInfo: CountryCode=GB, LanguageCode=pt, TimeZoneOffset=-05:30");

	info->EnableAnalytics(DeviceInfoAnalytics(analytics));
	const auto& parameters = analytics->events.at(0).parameters;
	EXPECT_EQ(parameters.size(), 31u);
	EXPECT_EQ(parameters.At("androidDeviceGroupName"), "Maker m1");
	EXPECT_EQ(parameters.At("graphicsMultiThreaded"), "False");
	EXPECT_EQ(parameters.At("screenDPI"), "160");
}

TEST_F(DeviceInfoTest, FindsTheMakersOtherApps) {
	EXPECT_EQ(QJXAppsInfo::All().size(), 13u);
	const VelmoraApp& known = QJXAppsInfo::All()[4];
	EXPECT_EQ(QJXAppsInfo::AppByScheme(known.projectId), &known);
	EXPECT_EQ(QJXAppsInfo::AppByScheme(known.urlSchemes->back()), &known);
	EXPECT_EQ(QJXAppsInfo::AppByBundleId(known.bundleId), &known);
	EXPECT_FALSE(QJXAppsInfo::AppByProjectId("unknown"));

	device.installedApps = {known.packageName, "org.example.other", QJXAppsInfo::All()[0].packageName};
	std::vector<VelmoraApp> installed;
	Make<PlatformDeviceInfo>(*events)->FetchInstalledVelmoraApps([&](const auto& apps) { installed = apps; });
	EXPECT_EQ(installed, (std::vector{known, QJXAppsInfo::All()[0]}));
}

TEST_F(DeviceInfoTest, PassesNoticesOnUntilItIsDisposed) {
	std::vector<std::string> heard;
	const auto note = [&heard](const char* what) { return [&heard, what] { heard.push_back(what); }; };
	events->applicationEnteredForeground().Bind(note("foreground"));
	events->applicationEnteredBackground().Bind(note("background"));
	events->onApplicationUpdate().Bind(note("frame"));
	events->lowMemoryWarningReceived().Bind([&](int level) { heard.push_back("memory " + std::to_string(level)); });
	const auto raiseAll = [&] {
		notices->RaiseForeground();
		notices->RaiseLowMemory(15);
		notices->RaiseLowMemory(40);
		notices->RaiseBackground();
		engine.Step(0.1);
	};
	device.memorySize = 3000;
	notices->RaiseLowMemory(20);
	events->EnableAnalytics(std::make_shared<ApplicationEventsAnalytics>(analytics));
	raiseAll();
	EXPECT_EQ(
		heard, (std::vector<std::string>{"memory 20", "foreground", "memory 15", "memory 40", "background", "frame"}));
	ASSERT_EQ(analytics->events.size(), 2u);
	EXPECT_EQ(analytics->events[0].parameters.At("memory_level"), "unknown_15");
	EXPECT_EQ(analytics->events[1].parameters.At("memory_level"), "background");
	EXPECT_EQ(analytics->events[1].parameters.At("free_memory_mb"), "3000");
	EXPECT_EQ(events->ToText(),
		"ApplicationEvents: ApplicationEnteredForeground.invocationListCount=1, "
		"ApplicationEnteredBackground.invocationListCount=1");

	const std::size_t systems = engine.loop.systemCount();
	events->Dispose();
	EXPECT_EQ(engine.loop.systemCount(), systems - 1);
	heard.clear();
	raiseAll();
	EXPECT_TRUE(heard.empty());
}
