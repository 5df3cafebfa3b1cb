#include "game/dex/DexService.h"
#include "game/dex/IDexReader.h"
#include "game/leaderboards/DexLeaderboardService.h"
#include "game/leaderboards/ILeaderboardClient.h"
#include "game/leaderboards/ILeaderboardsReader.h"
#include "game/leaderboards/Leaderboard.h"
#include "game/profiles/IPlayerProfileReader.h"
#include "game/profiles/IPlayerProfileWriter.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/requests/BaseResponse.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/CharacterAge.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "kit/Replaced.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestPlayer.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/identity/IPlatformPlayer.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/profiles/IPlayerProfileManager.h"

#include <gtest/gtest.h>

#include "game/config/RemoteConfig.h"
#include "game/leaderboards/LeaderboardContext.h"
#include "game/leaderboards/ProgressionLeaderboardService.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/player/PlayerClient.h"
#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/save/storages/PlayerStorage.h"
#include "services/LeaderboardService.h"
#include "services/LocalServices.h"

namespace {

constexpr LeaderboardType Global = LeaderboardType::Global;

// The real game against the local stand-in for the online services.
class OnlineLeaderboardsTest : public testing::Test {
protected:
	OnlineLeaderboardsTest() {
		player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		player.Start(PreparedSave::MiddleGame);
		player.WaitUntil("the posted score", [&] { return PostedScore() == Score(); });
		player.Wait(2);
	}

	DexLeaderboardService& service() { return player.Get<DexLeaderboardService>(); }
	std::string accountId() { return player.Get<IPlatformIdentification>().player()->accountId(); }
	std::int64_t Score() { return player.Get<IDexReader>().score().value(); }
	std::int64_t PostedScore() {
		const auto boards = services.Get<LeaderboardService>();
		for (const LocalScore& each : boards->Ranking(service().globalLeaderboardId())) {
			if (each.id == accountId()) return each.score;
		}
		return -1;
	}
	void AddRivals(int count) {
		for (int rival = 0; rival < count; ++rival) {
			services.Get<LeaderboardService>()->SetScore(
				service().globalLeaderboardId(), {Format("rival{0}", rival), 1'000'000 + rival});
		}
	}
	template<class T>
	T Await(Task<T> task) {
		player.WaitUntil("the response", [&task] { return task.isEnded(); }, 60);
		return task.result();
	}
	Leaderboard Fetch() {
		Await(service().Fetch(Global));
		return player.Get<ILeaderboardsReader>().GetLeaderboard(service().leaderboardIdStructure(), Global);
	}

	LocalServices services;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
	TestPlayer player{TestPlayer::Closed()};
};

} // namespace

TEST_F(OnlineLeaderboardsTest, ABoardIsLoadedAgainOnlyAfterAPostOrAnHour) {
	AddRivals(3);
	Leaderboard board = Fetch();
	ASSERT_EQ(board.entries.size(), 4u);
	EXPECT_EQ(board.myIndex, 3);
	EXPECT_NE(board.entries[0].playerProfile->name(), "");

	AddRivals(120);
	EXPECT_EQ(Fetch().entries.size(), 4u);
	player.clock().Pass(3601);
	board = Fetch();
	EXPECT_EQ(board.entries.size(), 101u);
	EXPECT_EQ(board.myIndex, Leaderboard::MyEntryIsLast);
	EXPECT_EQ(board.myEntry().rank, 121);

	player.Get<DexService>().AddCritter("hedgehog_rat", CharacterAge::Adult);
	player.Get<DexService>().AddCritter("hedgehog_rat", CharacterAge::Baby);
	player.WaitUntil("the mark", [&] {
		return player.Get<ILeaderboardsReader>().GetState(board.id, Global, board.lastUpdated) ==
			LeaderboardState::Dirty;
	});
	player.WaitUntil("the new score", [&] { return PostedScore() == Score(); });
	EXPECT_GT(Score(), board.myEntry().score);
}

TEST_F(OnlineLeaderboardsTest, AScoreThatIsPostedWhileABoardLoadsMarksIt) {
	AddRivals(3);
	const auto sent = [this] { return services.requests("/get-public-documents").size(); };
	const std::size_t before = sent();
	services.Inject({.kind = FaultKind::Slow, .path = "/get-public-documents", .count = 1, .delay = 0.5});
	const auto load = service().Fetch(Global);
	player.WaitUntil("the names", [&] { return sent() > before; });
	player.Get<DexService>().AddCritter("hedgehog_rat", CharacterAge::Adult);
	player.WaitUntil("the new score", [&] { return PostedScore() == Score(); });
	EXPECT_FALSE(load.isEnded());
	Await(load);
	const auto& boards = player.Get<ILeaderboardsReader>();
	const LeaderboardId& id = service().leaderboardIdStructure();
	EXPECT_EQ(boards.GetState(id, Global, boards.GetLeaderboard(id, Global).lastUpdated), LeaderboardState::Dirty);
}

TEST_F(OnlineLeaderboardsTest, AWrongScoreIsCorrectedAtTheStart) {
	services.Get<LeaderboardService>()->SetScore(service().globalLeaderboardId(), {accountId(), 999'999});
	player.Reopen();
	player.WaitUntil("the correction", [&] { return PostedScore() == Score(); });
}

TEST_F(OnlineLeaderboardsTest, FailuresGiveAnEmptyBoardAndFreeTheQueue) {
	ILeaderboardClient& client = player.Get<ILeaderboardClient>();
	EXPECT_EQ(Await(client.GetEntity("any", "nobody", {})).code, AnswerCode::NotFound);
	CancellationSource cancelled;
	const auto abandoned = client.PostScore("any", accountId(), 1, cancelled.token());
	cancelled.Cancel();

	services.Inject({.kind = FaultKind::Error, .path = "/l", .status = 400});
	player.ExpectError("Failed to fetch top 100");
	player.ExpectError("LeaderboardException");
	EXPECT_EQ(Fetch().myIndex, Leaderboard::NotLoaded);
	EXPECT_EQ(abandoned.outcome(), TaskOutcome::Cancelled);
	services.ClearFaults();
	AddRivals(3);
	EXPECT_EQ(Fetch().entries.size(), 4u);
	EXPECT_EQ(Await(client.PostScore("any", accountId(), 2, {})).value.rank, 1);
}

TEST_F(OnlineLeaderboardsTest, AnEditMadeOfflineIsKeptAndPublishedWithTheFigures) {
	player.Quit();
	player.device().reachable = Reachability::NotReachable;
	player.Start();
	player.Get<IPlayerProfileWriter>().SetName("Juniper");
	player.Quit();
	player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
	player.Start();
	const auto storage = player.Get<DataPersistenceService>().Load<PlayerProfileStorage>();
	player.WaitUntil(
		"the publication", [&] { return storage->published && storage->metadata().Contains("roster_count"); });

	const auto published = Await(player.Get<IPlayerProfileClient>().FetchPublicPlayerProfilesAsync({accountId()}, {}))
							   .value.At(accountId());
	EXPECT_EQ(published->name(), "Juniper");
	EXPECT_EQ(published->metadata().At("roster_count"), ToText(player.Get<IRosterReader>().rosterSize()));

	// On another device the save holds no profile, and that must not wipe the published one.
	storage->Set(PlayerProfileStorage());
	player.Get<DataPersistenceService>().Save();
	player.Reopen();
	player.Wait(3);
	player.Reopen();
	player.WaitUntil("the name", [&] { return player.Get<IPlayerProfileReader>().name() == "Juniper"; });
}

TEST_F(OnlineLeaderboardsTest, ANewStageIsPostedToBothBoardsOnlyWithTheFlag) {
	const auto reachAndRead = [&](bool flag, AreaIndex stage) {
		player.Get<RemoteConfig>().featureFlags().leaderboardEnabled = flag;
		const auto progression = player.scope().Create<ProgressionLeaderboardService>();
		progression->Initialize();
		player.Get<DataPersistenceService>().Load<PlayerStorage>()->highestAchievedStage = stage;
		player.Get<IPlayerCacheWriter>().SetHighestAchievedStage(stage);
		player.Wait(1);
		// Requests take turns, so these are answered after the posts.
		ILeaderboardClient& client = player.Get<ILeaderboardClient>();
		const auto weekly = Await(client.GetEntity(progression->serverLeaderboardId(), accountId(), {}));
		const auto global = Await(client.GetEntity(progression->globalLeaderboardId(), accountId(), {}));
		progression->Dispose();
		return std::pair(weekly.value.score, global.value.score);
	};
	player.Get<ProgressionLeaderboardService>().Dispose();
	EXPECT_LT(reachAndRead(false, {2, 0, 0}).second, 20000);
	EXPECT_EQ(reachAndRead(true, {2, 1, 3}), std::pair(20103L, 20103L));
}
