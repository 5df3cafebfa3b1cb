#include "kit/FullDisk.h"
#include "kit/OnlineFixture.h"
#include "velmora/base/Guid.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/builder/TimeLimit.h"
#include "velmora/platform/clans/IClansCenter.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"
#include "velmora/platform/store/IStore.h"
#include "velmora/platform/wallet/IWallet.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class OfflineStartTest : public OnlineFixture {
protected:
	static std::string OutcomeOf(const auto& error) { return error ? error->ToText() : "ready"; }

	VelmoraPlatformBuilder WithEconomy() {
		return Builder()
			.WithAnalytics()
			.WithWallet({[this](const auto&, const auto& error) { wallet.push_back(OutcomeOf(error)); }})
			.WithStore(
				{.storeInitialized = [this](const auto&, const auto& error) { store.push_back(OutcomeOf(error)); }});
	}

	std::vector<std::string> wallet, store;
};

} // namespace

TEST_F(OfflineStartTest, WhatWaitsForTheSignInStartsOnceTheServicesAreBack) {
	services.Inject({.kind = FaultKind::Down});
	Build(WithEconomy().WithClans({}).WithLeaderboards());
	const auto board = Await(platform->leaderboards->Fetch("score"));
	const auto waiting = board->UpsertScore(accountId(), 5, Leaderboards::NoExpiry);
	WaitFor([&] { return !store.empty(); });
	const auto limited = Await(Within(60, board->FetchTopEntities(3)));
	EXPECT_THAT(TextOf(limited.exception()), HasSubstr("the player is not signed in: ConnectionError"));
	EXPECT_THAT(wallet.at(0), HasSubstr("NotInitialized: ConnectionError"));
	EXPECT_THAT(store.at(0), HasSubstr("ConnectionError"));

	services.ClearFaults();
	EXPECT_TRUE(Await(waiting).IsSuccessful());
	WaitFor([&] { return platform->store->isInitialized() && platform->clans->isInitialized(); });
	EXPECT_EQ(wallet.back(), "ready");
}

TEST_F(OfflineStartTest, TheSignInWaitsAsLongAsTheServiceAsks) {
	services.Inject({.kind = FaultKind::Error, .count = 1, .status = 429, .headers = {{"Retry-After", "120"}}});
	bool hasFailed = false;
	PlatformLoggerOptions everyLine;
	everyLine.logLevel = PlatformLogLevel::Debug;
	Build(Builder().WithLoggerOptions(everyLine).WithAuthenticationResultHandler(
		[&](const auto&, const auto& result) { hasFailed = result.error.has_value(); }));
	WaitFor([&] { return hasFailed; });
	const auto attempts = [this] { return log.Count(LogKind::Information, "Creating a new account"); };
	for (int frame = 0; frame < 110; ++frame) engine.Step(FrameLength);
	EXPECT_EQ(attempts(), 1);
	WaitFor([&] { return !hasFailed; });
	EXPECT_EQ(attempts(), 2);
}

TEST_F(OfflineStartTest, ALostResponseToTheFirstSignInShutsNobodyOut) {
	services.Inject({.kind = FaultKind::Cut, .path = "/accounts", .method = "POST", .count = 1});
	SignIn();
	const std::string account = accountId();
	SignIn(); // with the token of the second response
	EXPECT_EQ(accountId(), account);
	EXPECT_EQ(std::ranges::count(services.requests("/accounts"), "/accounts", &ServerRequest::path), 2);
}

TEST_F(OfflineStartTest, AnAccountThatCannotBeStoredIsNotUsedUp) {
	const std::string data = Files::Join(Folders::Current().persistent, "Production-Data");
	// In the place of a folder or file, an empty one of the other kind stands for the full disk.
	for (const std::string& blocked : {Files::Join(data, "platform_identification.json"), std::string()}) {
		SCOPED_TRACE(blocked);
		if (Files::FolderExists(data)) Files::DeleteFolder(data, true);
		if (!blocked.empty()) Files::CreateFolder(blocked);
		std::optional<std::int32_t> error;
		Build(Builder().WithAuthenticationResultHandler(
			[&](const auto&, const auto& result) { error = result.error ? result.error->code : 200; }));
		if (blocked.empty()) {
			const std::string file = Files::Join(
				data, "AccountManager/" + accountId() + "/platform_account_manager.json");
			Files::CreateFolder(file);
			WaitFor([&] { return error.has_value(); });
			Files::DeleteFolder(file, true);
		} else {
			WaitFor([&] { return error.has_value(); });
			Files::DeleteFolder(blocked, true);
		}
		EXPECT_EQ(error, 0);
		const std::string account = accountId();
		SignIn(); // the next start, with room on the disk
		EXPECT_EQ(accountId(), account);
	}
}

TEST_F(OfflineStartTest, WithoutTheDevicesKeyTheHostMayBeginWithANewAccount) {
	for (int start = 0; start < 2; ++start) SignIn(); // until its first proof, an account may be made again
	const std::string former = accountId();
	Files::Delete(Files::Join(Folders::Current().device, "key"));
	std::vector<std::int32_t> errors;
	for (const int start : {1, 2}) {
		Build(Builder().WithAuthenticationResultHandler(
			[&](const auto&, const auto& result) { errors.push_back(result.error ? result.error->code : 0); }));
		WaitFor([&] { return std::ssize(errors) == start; });
		for (int frame = 0; frame < 20; ++frame) engine.Step(FrameLength); // it is not tried again
		// The next start finds no account, and the service makes none that exists.
		Files::DeleteFolder(Files::Join(Folders::Current().persistent, "Production-Data/AccountManager"), true);
	}
	EXPECT_THAT(errors, ElementsAre(PlatformAccountError::TokenLost, PlatformAccountError::TokenLost));
	EXPECT_EQ(accountId(), former);

	const std::string fresh = Guid::New().ToText();
	SignIn(Builder().WithPlayer(fresh));
	SignIn();
	EXPECT_EQ(accountId(), fresh);
}

TEST_F(OfflineStartTest, AnAccountMadeOnAFullDiskIsKeptOnceThereIsRoom) {
	const std::string storage = Files::Join(Folders::Current().persistent, "Production-Data");
	const auto complaints = [this] {
		return log.Count(LogKind::Warning, "IO error") + log.Count(LogKind::Error, "IO error");
	};
	for (const bool quitsAtOnce : {true, false}) {
		if (Files::FolderExists(storage)) Files::DeleteFolder(storage, true);
		{
			const FullDisk disk;
			SignIn();
			const int told = complaints();
			for (int frame = 0; frame < 70; ++frame) engine.Step(FrameLength);
			EXPECT_EQ(complaints(), told) << "it is tried again in silence";
		}
		const std::string account = accountId();
		const std::string device = platform->identification->deviceId();
		const std::string file = Files::Join(storage, "AccountManager/" + account + "/platform_account_manager.json");
		EXPECT_FALSE(Files::Exists(file));
		if (!quitsAtOnce) WaitFor([&] { return Files::Exists(file); });
		SignIn();
		EXPECT_EQ(accountId(), account);
		EXPECT_EQ(platform->identification->deviceId(), device);
	}
}

TEST_F(OfflineStartTest, AnAccountIsFoundAgainByItsOwnFileAlone) {
	SignIn();
	const std::string account = accountId();
	platform->Dispose();
	for (const char* name : {"player_data.json", "platform_identification.json"})
		Files::Delete(Files::Join(Folders::Current().persistent, std::string("Production-Data/") + name));
	SignIn();
	EXPECT_EQ(accountId(), account);
}

TEST_F(OfflineStartTest, AnotherAccountInTheFileIsNotTakenForThePlayers) {
	SignIn();
	const std::string account = accountId();
	platform->Dispose();
	const std::string file = Files::Join(Folders::Current().persistent, "Production-Data/player_data.json");
	std::string text = Files::ReadAllText(file);
	for (std::size_t at = 0; (at = text.find(account, at)) != std::string::npos;)
		text.replace(at, account.size(), Guid::New().ToText());
	Files::WriteAllText(file, text);
	SignIn();
	EXPECT_EQ(accountId(), account);
}

TEST_F(OfflineStartTest, WhoCannotSwitchToAnotherAccountIsSignedInAgain) {
	SignIn();
	auto& accounts = dynamic_cast<IPlatformAccountManagerInternal&>(*platform->account);
	services.Inject({.kind = FaultKind::Error, .path = "/accounts", .method = "POST", .count = 1, .status = 409});
	std::int32_t error = 0;
	accounts.SwitchAccount(Guid::New().ToText(), {}, [&](const auto& result) { error = result.error->code; });
	WaitFor([&] { return error != 0; });
	EXPECT_EQ(error, 409);
	WaitFor([&] { return accounts.authenticationStatus() == AuthenticationStatus::Authenticated; });
}

TEST_F(OfflineStartTest, AServiceThatWasAwayStartsWhenTheAppResumes) {
	services.Inject({.kind = FaultKind::Error, .path = "/v1/wallet/init", .count = 1, .status = 404});
	SignIn(WithEconomy());
	WaitFor([&] { return !store.empty(); });
	EXPECT_FALSE(platform->wallet->isInitialized());
	AppLifecycle::Current().EnterBackground();
	AppLifecycle::Current().EnterForeground();
	// No time passes, in which it would be tried again anyway.
	EXPECT_TRUE(StepUntil(engine, 0, [&] { return platform->wallet->isInitialized(); }));
	EXPECT_THAT(store, ElementsAre("ready"));
}

TEST_F(OfflineStartTest, AServiceWithoutAnAddressIsAskedOnce) {
	PlatformSettings::Current().Override(JsonValue::Parse(R"({"ServiceHosts":{"Wallet":"","Store":"","Clans":""}})"));
	int clans = 0;
	SignIn(WithEconomy().WithClans({[&](const auto&, const auto&) { ++clans; }}));
	for (int second = 0; second < 3600; ++second) engine.Step(1);
	EXPECT_THAT(wallet, ElementsAre(HasSubstr("ConnectionError")));
	EXPECT_THAT(store, ElementsAre(HasSubstr("ConnectionError")));
	EXPECT_EQ(clans, 1);
}

TEST_F(OfflineStartTest, AStoreWithoutAWalletIsTriedAgainOnceThePlayerIsSignedIn) {
	for (const char* path : {"/accounts", "/v1/store-content"})
		services.Inject({.kind = FaultKind::Error, .path = path, .status = 404});
	Build(Builder().WithAnalytics().WithStore(
		{.storeInitialized = [this](const auto&, const auto& error) { store.push_back(OutcomeOf(error)); }}));
	WaitFor([&] { return !store.empty(); });
	services.ClearFaults();
	EXPECT_TRUE(StepUntil(engine, 0, [&] {
		platform->account->CreateOrAuthenticate();
		return platform->store->isInitialized();
	}));
}
