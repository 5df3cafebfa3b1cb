#include "engine/device/Files.h"
#include "engine/phone/desktop/AnalyticsFile.h"
#include "game/leaderboards/DexLeaderboardService.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestPlayer.h"
#include "platform/core/PlatformSettings.h"
#include "services/LocalServices.h"
#include "services/Rivals.h"

#include <gtest/gtest.h>

TEST(OnlineServices, TheGamePostsItsScoreAndReadsTheRivalsWithTheirProfiles) {
	LocalServices services;
	AddRivals(services);
	const Replaced<Velmora::PlatformSettings> settings(
		std::make_shared<Velmora::PlatformSettings>(services.Settings()));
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
