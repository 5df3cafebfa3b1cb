#include "kit/FullDisk.h"
#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/device/IPlatformIdentification.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

namespace {

class BuilderTest : public testing::Test {
protected:
	TestFolder folder;
	RecordingLog log;
	Engine engine;

	static VelmoraPlatformBuilder Builder(bool shouldSkipAuthentication = true) {
		return VelmoraPlatformBuilder(
			VelmoraPlatformOptions("project", PlatformEnvironment::Production, shouldSkipAuthentication));
	}
	template<class Function> static std::string FailureOf(Function function) {
		try {
			function();
		} catch (const Exception& exception) {
			return exception.message();
		}
		return "";
	}
};

} // namespace

TEST_F(BuilderTest, RefusesOptionsThatSayTooLittle) {
	EXPECT_EQ(FailureOf([] { VelmoraPlatformBuilder builder(std::nullopt); }),
		"Velmora Platform cannot be built if 'VelmoraPlatformOptions' is "
		"null. The Velmora Platform API will explicitly state "
		"when a field or parameter is nullable. Aborting Velmora "
		"Platform's initialization.");
	EXPECT_EQ(FailureOf([] { VelmoraPlatformBuilder builder{VelmoraPlatformOptions(std::nullopt)}; }),
		"Velmora Platform cannot be built if one or more of "
		"'VelmoraPlatformOptions' fields are null. The Velmora Platform API "
		"will explicitly state when a field or parameter is nullable. Aborting "
		"Velmora Platform's initialization.");
	EXPECT_EQ(
		FailureOf([] { VelmoraPlatformBuilder builder{VelmoraPlatformOptions("project", PlatformEnvironment(6))}; }),
		"Invalid 'PlatformEnvironment'. Aborting Velmora Platform's "
		"initialization.");
}

TEST_F(BuilderTest, ThereIsOnePlatformAtATime) {
	const auto platform = Builder().Build();
	EXPECT_EQ(FailureOf([] { Builder().Build(); }),
		"The Velmora Platform SDK can only be initialized once. Aborting "
		"Velmora Platform's initialization.");
	platform->Dispose();
	EXPECT_FALSE(VelmoraPlatformBuilder::isAlreadyBuilt());
	EXPECT_TRUE(Files::Exists(Files::Join(Folders::Current().persistent, "Production-Data/player_data.json")));
	EXPECT_TRUE(log.Has(LogKind::Warning,
		"Analytics is null. Cannot send analytics "
		"event tracking enabled services"));
}

TEST_F(BuilderTest, AResetAllowsAnotherPlatformBesideTheLast) {
	std::shared_ptr<IVelmoraPlatform> last;
	{
		const FullDisk disk;
		last = Builder().Build();
	}
	VelmoraPlatform::ResetState();
	const auto platform = Builder().Build();
	last->Dispose();
	EXPECT_TRUE(VelmoraPlatformBuilder::isAlreadyBuilt());
	platform->Dispose();
	const std::string id = platform->identification->player()->accountId();
	EXPECT_EQ(Builder().Build()->identification->player()->accountId(), id);
}

TEST_F(BuilderTest, AWrongPlayerIdLeavesNothingBehind) {
	for (const std::string id : {"nobody", ""}) {
		EXPECT_EQ(FailureOf([&] { Builder().WithPlayer(id).Build(); }),
			"Velmora Platform cannot be built with invalid account ID '" + id +
				"'. Player account ID should have UUID format.");
		EXPECT_FALSE(VelmoraPlatformBuilder::isAlreadyBuilt());
	}
	EXPECT_EQ(log.Count(LogKind::Information, "Using custom player identifier: "), 1);
	const std::string id = "11111111-2222-3333-4444-555555555555";
	const auto platform = Builder().WithPlayer("private", id, "Ada").Build();
	EXPECT_EQ(platform->identification->player()->accountId(), id);
	platform->Dispose();
	EXPECT_EQ(Builder().Build()->identification->player()->accountId(), id);
}

TEST_F(BuilderTest, AStorageFolderThatMayNotBeEnteredIsNoNewPlayer) {
	const std::string loop = folder.path() + "/loop";
	std::filesystem::create_symlink(loop, loop);
	EXPECT_THROW(Builder().WithCustomStoragePath(loop).Build(), FileException);
	EXPECT_FALSE(VelmoraPlatformBuilder::isAlreadyBuilt());
}

TEST_F(BuilderTest, TellsTheHostWhatItForgot) {
	const auto platform = Builder().WithPlaytest().Build();
	EXPECT_FALSE(platform->playtest);
	platform->Dispose();
	EXPECT_TRUE(log.Has(LogKind::Warning, "WithPlaytest has no effect without WithAnalytics"));

	const auto settings = std::make_shared<PlatformSettings>(
		JsonValue::Parse(R"({"ServiceHosts": {"Wallet": "https://wallet.example.com"}})"));
	const Replaced<PlatformSettings> replaced(settings);
	EXPECT_EQ(FailureOf([] { Builder().Build(); }),
		"The setting ServiceHosts.Wallet has to be a host name, not the URL https://wallet.example.com");
	EXPECT_FALSE(VelmoraPlatformBuilder::isAlreadyBuilt());
	EXPECT_EQ(FailureOf([&] { settings->Override(JsonValue::Parse(R"({"ServiceHosts": "wallet.example.com"})")); }),
		"The platform's settings: ServiceHosts has to be an object");
	EXPECT_EQ(
		FailureOf([&] { settings->Override(JsonValue::Array()); }), "The platform's settings have to be an object");
}

TEST_F(BuilderTest, ReportsWhatWasBuiltToTheHostsOwnAnalytics) {
	const auto analytics = std::make_shared<FakeAnalytics>();
	const auto platform = Builder().WithAnalytics({.customAnalytics = analytics}).Build();
	EXPECT_EQ(platform->analytics, analytics);
	const FakeAnalytics::Event& event = analytics->events.back();
	EXPECT_EQ(event.id, "PlatformSDKInitialized");
	EXPECT_EQ(event.parameters.At("enabled_services"),
		"AccountManager;CloudSave;DeviceInfo;Identification;Logging;Networking;PlayerConsent;PlayerProfile;Telemetry;"
		"TrackingTransparency;Analytics");
	EXPECT_EQ(event.parameters.At("sdk_version"), platform->identification->platformVersion());
}

// Without an address the service cannot be reached, which is known one frame
// later.
TEST_F(BuilderTest, TellsHowTheAuthenticationEnded) {
	std::string order;
	const auto note = [&order](const char* name) {
		return [&order, name](
				   const std::shared_ptr<IVelmoraPlatform>& platform, const PlatformAuthenticationResult& result) {
			order += name;
			EXPECT_TRUE(platform && result.error && !result.player);
		};
	};
	const auto fail = [](const auto&, const auto&) { throw Exception("the game's fault"); };
	const auto platform = Builder(false)
							  .WithAuthenticationResultHandler(note("a"))
							  .WithAuthenticationResultHandler(fail)
							  .WithAuthenticationResultHandler(note("b"))
							  .Build();
	EXPECT_EQ(order, "");
	engine.Step(0.1);
	EXPECT_EQ(order, "ab");
	EXPECT_TRUE(log.Has(LogKind::Exception, "the game's fault"));
}

TEST_F(BuilderTest, ThePlayerKeepsTheAccountOverARestart) {
	TestServer server;
	JsonValue settings;
	settings["Authentication"]["Address"] = server.url();
	settings["ServiceHosts"]["Authentication"] = "127.0.0.1";
	const Replaced<PlatformSettings> replaced(std::make_shared<PlatformSettings>(settings));
	server.AnswerBy("POST", "/accounts", [](const TestRequest& request) {
		const std::string id = JsonValue::Parse(request.body)["id"].AsText();
		return TestAnswer{.body = R"({"account":{"id":")" + id + R"(","securityToken":"secret-token"}})"};
	});
	server.Answer("POST", "/accounts:authenticate", {.body = "{}"});

	const auto play = [&] {
		std::string id;
		const auto platform = Builder(false)
								  .WithAuthenticationResultHandler([&](const auto&, const auto& result) {
									  id = result.player ? result.player->accountId() : "none";
								  })
								  .Build();
		for (int i = 0; i < 5000 && id.empty(); ++i) {
			engine.Step(0.01);
			std::this_thread::sleep_for(std::chrono::milliseconds(1));
		}
		platform->Dispose();
		return id;
	};
	const std::string id = play();
	EXPECT_TRUE(IsValidUUID(id));
	EXPECT_EQ(play(), id);
	const TestRequest proof = server.requests("/accounts:authenticate").at(0);
	EXPECT_EQ(JsonValue::Parse(proof.body)["securityToken"].AsText(), "secret-token");
	EXPECT_EQ(proof.Header("Velmora-Platform-Player-Id"), id);
}

TEST_F(BuilderTest, AnyNumberOfRestartsLeavesNothingBehind) {
	const auto restart = [&] {
		int answers = 0;
		const auto platform =
			Builder(false).WithAuthenticationResultHandler([&](const auto&, const auto&) { ++answers; }).Build();
		platform->Dispose();
		engine.Step(0.1);
		EXPECT_EQ(answers, 0);
	};
	const auto countObjects = [&] {
		WorkerPool::Stop();
		engine.Step(0.1);
		return Owned::liveCount();
	};
	restart();
	const int objects = countObjects();
	for (int i = 0; i < 10; ++i) restart();
	EXPECT_EQ(countObjects(), objects);
}
