/*
 * Builds a complete account platform over a temporary folder and a local HTTP server, so that
 * tests can drive sign-in from end to end. The settings and the Facebook, games and sign-in
 * services are replaced first; Start then creates the platform objects in the order in which they
 * depend on one another and links the manager back to networking and identification. Calling Start
 * again imitates a restart: folder, server, telemetry and fake services stay, while the platform
 * objects are new. The helpers begin a call and step the engine until its callback has run.
 */
#pragma once

#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/phone/desktop/DesktopGamesService.h"
#include "velmora/engine/phone/desktop/DesktopSignIn.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/account/AccountManagerAnalytics.h"
#include "velmora/platform/account/PlatformAccountManager.h"
#include "velmora/platform/account/facebook/DesktopFacebookSdk.h"
#include "velmora/platform/account/facebook/Facebook.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/files/FileSystem.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/networking/PlatformNetworking.h"
#include "velmora/platform/core/threading/PlatformThreading.h"
#include "velmora/platform/device/PlatformIdentification.h"
#include "velmora/platform/device/TrackingTransparencyService.h"

#include <gtest/gtest.h>

namespace velmora {

// A platform with an account manager, whose authentication service is a local server.
class AccountFixture : public testing::Test {
protected:
	// Order of declaration matters: members are built from top to bottom and destroyed in reverse,
	// so the platform objects below are released before the engine, server and folder they were
	// built on.
	TestFolder folder;
	RecordingLog log;
	Engine engine;
	TestServer server;
	// The server has to be declared above this line, because its address is read while this member
	// is being initialized.
	Replaced<PlatformSettings> settings{SettingsFor(server)};
	// Held by its desktop type as well as through the replacement, so that a test can script the
	// very object the platform talks to and read back what it was asked.
	std::shared_ptr<DesktopFacebookSdk> facebookSdk = std::make_shared<DesktopFacebookSdk>();
	Replaced<IFacebookSdk> replacedFacebook{facebookSdk};
	std::shared_ptr<DesktopGamesService> games = std::make_shared<DesktopGamesService>();
	Replaced<IGamesService> replacedGames{games};
	std::shared_ptr<DesktopSignIn> signIn = std::make_shared<DesktopSignIn>();
	Replaced<ISignIn> replacedSignIn{signIn};

	std::shared_ptr<PlatformThreading> threading = Make<PlatformThreading>();
	// Not renewed by Start, so counts add up over the restarts within one test. Storage and
	// manager receive it by reference, which is why it is declared before the manager.
	std::shared_ptr<FakeTelemetry> telemetry = std::make_shared<FakeTelemetry>();
	std::shared_ptr<FakeAnalytics> analytics = std::make_shared<FakeAnalytics>();
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<TrackingTransparencyService> tracking;
	std::shared_ptr<PlatformIdentification> identification;
	std::shared_ptr<PlatformNetworking> networking;
	std::shared_ptr<Facebook> facebook;
	std::shared_ptr<PlatformAccountManager> manager;

	static std::shared_ptr<PlatformSettings> SettingsFor(const TestServer& server) {
		JsonValue sections;
		sections["Authentication"]["Address"] = server.url();
		sections["ServiceHosts"]["Authentication"] = "127.0.0.1";
		return std::make_shared<PlatformSettings>(sections);
	}

	void SetUp() override { Start(); }

	// Each start is a new build of the platform over the same files.
	void Start(const std::optional<PlatformAccountManagerOptions>& options = {}) {
		// Null on the first start. On later ones the old networking is shut down before its
		// successor takes over on the same engine.
		if (networking) networking->Dispose();
		// The same folder at each start, which is how a new manager finds the account and the
		// player id of the previous one.
		const std::string storagePath = folder.path();
		logger = PlatformLoggerBuilder({}, threading, PlatformLoggerOptions{PlatformLogLevel::Debug}).Build();
		tracking = Make<TrackingTransparencyService>(threading);
		identification = Make<PlatformIdentification>("tarnivo", PlatformEnvironment::Production,
			std::make_shared<PlatformPlayer>(std::nullopt, storagePath, true), tracking,
			PlatformIdentificationOptions("platform_identification.json", storagePath));
		// A service that fails is asked once.
		networking = Make<PlatformNetworking>(threading, identification, std::make_shared<FakeDeviceInfo>(),
			PlatformNetworkingOptions{.exponentialBackoffMaxAttempts = 1});
		facebook = Make<Facebook>(logger->Extend());
		// A new storage at each start as well, so what a restarted manager knows has to be read
		// from the folder again.
		const auto storage = std::make_shared<AccountManagerStorage>(logger->Extend(), *telemetry,
			std::make_shared<JsonSerializer>(), std::make_shared<FileSystem>(), storagePath);
		manager = Make<PlatformAccountManager>(networking, identification, std::make_shared<FakeDeviceInfo>(),
			*telemetry, logger->Extend(), facebook, tracking, storage, nullptr, options);
		// The manager takes networking and identification in its constructor, so the links back to
		// it can be made only once it exists.
		networking->HookToAccountManager(*manager);
		identification->HookToAccountManager(*manager);
		manager->EnableAnalytics(std::make_shared<AccountManagerAnalytics>(identification, analytics));
	}

	// The leading :: reaches the kit's free function; the bare name would find this one-argument
	// member and not compile.
	bool StepUntil(const std::function<bool()>& test) { return ::StepUntil(engine, 1, test); }

	// Asked of identification rather than of the manager, so it can be read before an account has
	// been created.
	std::string playerId() const { return identification->player()->accountId(); }
	// For the id "one" this gives AccountManager/one/platform_account_manager.json inside the test
	// folder.
	std::string AccountFile(const std::string& id) const {
		return Files::Join(folder.path(), "AccountManager/" + id + "/platform_account_manager.json");
	}
	// Id and token are pasted in without escaping, so neither may contain a quote or a backslash.
	static std::string AccountJson(const std::string& id, const std::string& token = "secret") {
		return R"({"id":")" + id + R"(","tenantId":"tarnivo:production","securityToken":")" + token +
			R"(","bannedUntil":null})";
	}
	// The service makes every account that it is asked for.
	void AnswerCreation() {
		server.AnswerBy("POST", "/accounts", [](const TestRequest& request) {
			// Echoes the id from the request, because the manager refuses an answer that names a
			// different account.
			const std::string id = JsonValue::Parse(request.body)["id"].AsText();
			return TestAnswer{.body = R"({"account":)" + AccountJson(id) + "}"};
		});
	}
	PlatformAuthenticationResult Authenticate() {
		// Empty means that no answer has come yet. If none comes, the check below fails and a
		// default result is returned, so the caller has no empty optional to read.
		std::optional<PlatformAuthenticationResult> result;
		manager->CreateOrAuthenticate([&](const PlatformAuthenticationResult& given) { result = given; });
		EXPECT_TRUE(StepUntil([&] { return result.has_value(); }));
		return result.value_or(PlatformAuthenticationResult());
	}
	// "status_code=500 source=Local" for each time the counter went up.
	std::vector<std::string> Counted(const std::string& name) {
		// An increment without tags becomes an empty string: one plain increment reads as {""},
		// none at all as {}.
		std::vector<std::string> increments;
		for (const auto& sample : telemetry->At("velmora.platform.sdk.account_manager." + name)->samples) {
			std::string tags;
			for (const auto& [key, value] : sample.tags) {
				tags += (tags.empty() ? "" : " ") + key + "=" + value;
			}
			increments.push_back(tags);
		}
		return increments;
	}
};

} // namespace velmora
