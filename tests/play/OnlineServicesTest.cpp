#include "game/account/NetworkConnection.h"
#include "game/app/AppScope.h"
#include "game/app/GameComponents.h"
#include "game/app/GameScope.h"
#include "game/leaderboards/DexLeaderboardService.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/requests/NetworkRequestHelper.h"
#include "game/save/DataPersistenceService.h"
#include "kit/AppFixture.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestPlayer.h"
#include "services/LocalServices.h"
#include "services/Rivals.h"
#include "velmora/engine/App.h"
#include "velmora/engine/Loop.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/phone/desktop/AnalyticsFile.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <gtest/gtest.h>

static std::size_t CountCloudCopies(const LocalServices& services) {
	const std::vector<ServerRequest> requests = services.requests("/documents/");
	return std::ranges::count(requests, "POST", &ServerRequest::method);
}

TEST(OnlineServices, TheGamePostsItsScoreAndReadsTheRivalsWithTheirProfiles) {
	LocalServices services;
	AddRivals(services);
	const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
	TestPlayer player{TestPlayer::Closed()};
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.Start(PreparedSave::MiddleGame);
	player.WaitUntil("the posted score", [&] {
		return std::ranges::any_of(services.requests("/l/"),
			[](const ServerRequest& each) { return each.method == "PUT" && each.path.contains(":dex:Global/"); });
	});

	DexLeaderboardService& dex = player.Get<DexLeaderboardService>();
	const Task<> fetch = dex.Fetch(LeaderboardType::Global);
	player.WaitUntil("the board", [&] { return fetch.isEnded(); });
	const Leaderboard board = player.Get<ILeaderboardsReader>().GetLeaderboard(
		dex.leaderboardIdStructure(), LeaderboardType::Global);
	ASSERT_EQ(board.entries.size(), 100u);
	EXPECT_GT(board.myIndex, 0);
	EXPECT_TRUE(board.entries[0].playerProfile->metadata().Contains("party_member_5_character_id"));
}

// The first sign-in comes after the first look at the player's preferences.
TEST(OnlineServices, WhatANewPlayerSetBeforeTheFirstSignInHoldsLater) {
	LocalServices services;
	const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
	TestPlayer player{TestPlayer::Closed()};
	player.seesTutorials = true;
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.ShipFeatureFlags(R"({"SkipFtueEnabled": true})");
	player.Start();
	player.Tap("NewGameView/Skip");
	player.Tap("SkipTutorials");
	player.WaitUntilGone("NewGameView");
	player.Reopen();
	EXPECT_FALSE(LocalPersistencePlayer::partyLeaderSprite().empty()) << "shown while the game loads";
	player.Wait(5);
	EXPECT_FALSE(player.Sees("DialoguePopupView"));
}

// A new player without a network chooses a starter, which is the avatar until the player chooses another.
TEST(OnlineServices, TheAvatarOfANewPlayerOutlivesAProfileThatLacksIt) {
	LocalServices services;
	const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
	TestPlayer player{TestPlayer::Closed()};
	player.Start();
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.WaitUntil("the connection", &NetworkRequestHelper::CanRequest, 60);
	player.Wait(5);
	player.Tap("NewGameView/Skip");
	player.Tap("Starter2");
	player.Tap("Confirm");
	player.WaitUntilGone("NewGameView");
	player.Wait(5);
	player.device().reachable = Reachability::NotReachable;
	player.Reopen();
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.WaitUntil("the connection", &NetworkRequestHelper::CanRequest, 60);
	player.Wait(10);
	EXPECT_EQ(player.Get<IPlayerProfileReader>().metadata().ValueOr("avatar_id", ""), "hedgehog");
}

// A link that is down, as in a tunnel, and one that leads nowhere, as in a hotel before its login page was filled in.
TEST(OnlineServices, WhatWasPlayedOfflineReachesTheCloudSoonAfterTheNetworkIsBack) {
	for (const bool isLinkUp : {false, true}) {
		SCOPED_TRACE(isLinkUp);
		LocalServices services;
		const Replaced<PlatformSettings> settings(std::make_shared<PlatformSettings>(services.Settings()));
		TestPlayer player{TestPlayer::Closed()};
		player.TolerateError("ConnectionError");
		services.Inject({.kind = FaultKind::Down});
		if (isLinkUp) player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		player.Start(PreparedSave::New);
		player.Wait(264, 1);

		services.ClearFaults();
		player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		player.Wait(50, 1); // until the game looks again, and an attempt that is under way has ended
		player.WaitUntil("the copy in the cloud", [&] { return CountCloudCopies(services) > 0; });
	}
}

class OnlineAppTest : public AppFixture {
protected:
	~OnlineAppTest() override { NetworkConnection::StopNetworkConnectionChecks(); }

	LocalServices services;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
};

TEST_F(OnlineAppTest, WhatWasPlayedLastReachesTheCloudBeforeTheGameCloses) {
	std::optional<std::size_t> copiesBefore;
	const auto playAndQuit = [&] {
		const AppScope* game = World::Current().Find<AppScope>();
		if (copiesBefore || !GameScope::IsGameUp()) return;
		DataPersistenceService& saves = game->scope()->Reference<DataPersistenceService>();
		if (!saves.cloudSyncDone() || HttpRequest::isAnyUploading()) return;
		saves.Save();
		copiesBefore = CountCloudCopies(services);
		App::Quit();
	};
	Token everyFrame;
	App app;
	app.data = folder.path();
	app.registerComponents = &RegisterGameComponents;
	app.start = [&] {
		everyFrame = Loop::Current().Insert(Phase::Cleanup, Placement::Last(), "Player", playAndQuit);
		Scenes::Load("Boot");
	};
	EXPECT_EQ(app.Run(), 0);
	EXPECT_EQ(CountCloudCopies(services), copiesBefore.value() + 1);
}

TEST(OnlineServices, EventsAndFrameStatisticsReachTheAnalyticsFileAlsoOffline) {
	TestPlayer player;
	player.Wait(13);
	player.Quit();
	const std::string events = Files::ReadAllText(AnalyticsFile::path());
	for (const char* part : {"Analytics;Singular;Leaderboards", "singular:Initialize",
			 "catalog.technicalperformance.TrackingSummary", R"(_FrameTimeLogger_Max\":\"33.3)"}) {
		EXPECT_TRUE(events.contains(part)) << part;
	}
}
