#include "kit/OnlineFixture.h"
#include "kit/TestClock.h"
#include "services/ExperimentService.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/phone/NativeRemoteConfig.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/remoteconfig/IRemoteConfig.h"

namespace {

struct RecordingBinding : INativeRemoteConfigBinding {
	void UpdateData(const std::string& newData) override { documents.push_back(newData); }

	std::vector<std::string> documents;
};

class OlderRemoteConfigTest : public OnlineFixture {
protected:
	OlderRemoteConfigTest() { Serve(1); }

	void Serve(int lives) {
		services.Get<ExperimentService>()->SetDocument(JsonValue::Parse(Format(R"({{"lives": {0}}})", lives)));
	}
	IRemoteConfig& Start() {
		Build(Builder().WithAnalytics({.customAnalytics = std::make_shared<FakeAnalytics>()}).WithRemoteConfig());
		IRemoteConfig& config = *VelmoraPlatform::current()->remoteConfig;
		config.downloadStarted().Bind([this] { heard += "started "; });
		config.configChanged().Bind([this] { heard += "changed "; });
		config.configUnchanged().Bind([this] { heard += "unchanged "; });
		config.downloadFinished().Bind([this] { heard += "finished."; });
		config.downloadFailed().Bind([this](const std::string&) { heard += "failed."; });
		return config;
	}
	std::string EventsOfADownload() {
		WaitFor([this] { return heard.ends_with('.'); });
		return std::exchange(heard, {});
	}
	void ResumeAfter(double seconds) {
		AppLifecycle::Current().RaisePaused(true);
		clock.Pass(seconds);
		AppLifecycle::Current().RaisePaused(false);
	}

	TestClock clock;
	std::shared_ptr<RecordingBinding> native = std::make_shared<RecordingBinding>();
	Replaced<INativeRemoteConfigBinding> binding{native};
	std::string heard;
};

} // namespace

TEST_F(OlderRemoteConfigTest, DownloadsAtTheStartAndAfterALongPause) {
	IRemoteConfig& config = Start();
	EXPECT_EQ(config.Get("lives", 9), 9);
	EXPECT_EQ(EventsOfADownload(), "started changed finished.");
	EXPECT_EQ(config.Get("lives", 9), 1);
	EXPECT_EQ(services.requests("/remote/config").at(0).Parameter("fresh_install"), "True");

	ResumeAfter(660);
	EXPECT_EQ(heard, "");
	ResumeAfter(1);
	EXPECT_EQ(EventsOfADownload(), "started unchanged finished.");
	Serve(2);
	ResumeAfter(661);
	EXPECT_EQ(EventsOfADownload(), "started changed finished.");
	EXPECT_EQ(config.Get("lives", 9), 2);
	EXPECT_EQ(native->documents.size(), 2u);
}

TEST_F(OlderRemoteConfigTest, TheStoredDocumentServesWhileTheServiceFails) {
	Start();
	EventsOfADownload();
	services.Inject({FaultKind::Error, "/remote/config"});
	IRemoteConfig& config = Start();
	EXPECT_EQ(EventsOfADownload(), "started failed.");
	for (const char* body : {"<html>Sign in</html>", "Please sign in", "[]"}) {
		services.ClearFaults();
		services.Inject({.kind = FaultKind::Error, .path = "/remote/config", .status = 200, .body = body});
		ResumeAfter(661);
		EXPECT_EQ(EventsOfADownload(), "started failed.") << body;
	}
	EXPECT_EQ(config.Get("lives", 9), 1);
	EXPECT_EQ(native->documents, std::vector<std::string>(2, R"({"lives":1})"));
	EXPECT_EQ(config.Get<std::vector<int>>("lives", {4}), std::vector{4});
	EXPECT_EQ(log.Count(LogKind::Error, "Could not deserialize server response"), 1);
}

TEST_F(OlderRemoteConfigTest, AForcedUpdateDropsTheDownloadUnderWay) {
	IRemoteConfig& config = Start();
	WaitFor([this] { return !heard.empty(); });
	const auto parameters = std::make_shared<HttpFields>(HttpFields{{"tier", "gold"}});
	for (int times = 0; times < 2; ++times) {
		config.AddCustomParameters(parameters);
		config.ForceUpdate();
	}
	EXPECT_EQ(EventsOfADownload(), "started started changed finished.");
	EXPECT_TRUE(services.requests("/remote/config").at(1).query.ends_with("project_environment=production&tier=gold"));
}

TEST_F(OlderRemoteConfigTest, NeedsAnalytics) {
	Build(Builder().WithRemoteConfig());
	EXPECT_FALSE(VelmoraPlatform::current()->remoteConfig);
}
