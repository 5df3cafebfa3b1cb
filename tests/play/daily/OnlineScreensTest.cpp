#include "game/leaderboards/screens/BaseLeaderboardPopupView.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/roster/IRosterReader.h"
#include "game/save/CompressedSaveData.h"
#include "game/save/SaveData.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "play/QuietPlay.h"
#include "services/ConfigurationService.h"
#include "services/DocumentService.h"
#include "services/LeaderboardService.h"
#include "services/LocalServices.h"
#include "services/Rivals.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace {

struct StandIn {
	LocalServices services;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
};

class OnlineScreens : protected StandIn, public QuietPlay {
protected:
	void StartOnline() {
		services.Get<ConfigurationService>()->SetScope(
			"FeatureFlags", JsonValue::Parse(R"({"LeaderboardEnabled": true})"));
		player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		Start();
	}

	// A hundred players who are all ahead on the global board. The best have made up their stages and profiles.
	void AddCheats() {
		services.Get<LeaderboardService>()->populate = [](const std::string& board) {
			LeaderboardService::Scores scores{
				{"cheat-0", 1'000'000'000'000}, {"cheat-1", 39'999}, {"cheat-2", 31'106}, {"cheat-3", 30'000}};
			for (int i = 4; i < 100; ++i)
				scores.push_back({Format("cheat-{0}", i), board.ends_with("Global") ? 20'000 : 1});
			return scores;
		};
		std::string tower = "Z";
		for (int i = 0; i < 14; ++i) tower += "\u0301";
		const std::string names[] = {"<size=400>Big", std::string(200, 'W'), "😀😀\n<sprite=99>", tower + "oe"};
		for (int i = 0; i < 4; ++i) {
			JsonValue profile;
			profile["Name"] = names[i];
			profile["AccountID"] = Format("cheat-{0}", i);
			profile["Metadata"]["avatar_id"] = "../dragon";
			profile["Metadata"]["avatar_character_age"] = "77";
			services.Get<DocumentService>()->Store(DocumentService::Visibility::Public, Format("cheat-{0}", i),
				"velmora-platform-player-profile", profile);
		}
	}

	float HeightOf(const Object& object) { return object.transform().worldPosition().y; }
	float pinnedHeight() { return HeightOf(player.WaitFor("SelfCard")); }
};

} // namespace

TEST_F(OnlineScreens, TheOwnCardFollowsItsRowAndTheLastTabWins) {
	AddCheats();
	StartOnline();
	player.Tap("StageLeaderboardButtonView");
	auto& view = player.WaitFor<StageLeaderboardPopupView>();
	// Before the first board has faded in.
	player.WaitFor("GlobalTab").Find<Button>()->Invoke();
	player.WaitForText("<size=400>Big");
	player.Wait(1);
	EXPECT_EQ(player.TextOf("SelfCard/Place"), "101");
	EXPECT_NEAR(pinnedHeight(), HeightOf(*view.bottomAnchor), 1);
	EXPECT_TRUE(player.SeesText(std::string(16, 'W') + "…"));
	EXPECT_TRUE(player.SeesText("Z\u0301\u0301\u0301oe"));
	EXPECT_EQ(player.TextOf("Rows/StageLeaderboardCardView[0]/Text"), "-");
	player.Picture("LeaderboardOfCheats");

	player.Tap("ServerTab");
	player.WaitUntil(
		"the server's board", [&] { return player.Sees("SelfCard") && player.TextOf("SelfCard/Place") == "5"; });
	player.Wait(1);
	EXPECT_GT(pinnedHeight(), HeightOf(*view.bottomAnchor) + 300);
	EXPECT_LT(pinnedHeight(), HeightOf(*view.topAnchor) - 300);
	EXPECT_EQ(player.Count("You"), 1);
	view.virtualGrid->scrollRect->SetVerticalNormalizedPosition(0);
	player.Wait(1);
	EXPECT_NEAR(pinnedHeight(), HeightOf(*view.topAnchor), 1);
	player.Picture("LeaderboardScrolled");
}

TEST_F(OnlineScreens, BothBoardsShowTheRivalsAndTheDexLeadsToItsOwn) {
	AddRivals(services);
	StartOnline();
	player.Tap("StageLeaderboardButtonView");
	player.WaitFor("SelfCard");
	player.Wait(2);
	player.Picture("StageLeaderboard");
	player.Back();

	player.Tap("DexButtonView");
	player.Tap("DexPopupView/Leaderboard");
	player.WaitFor("DexLeaderboardPopupView/SelfCard");
	player.Wait(2);
	EXPECT_EQ(player.TextOf("SelfCard/Text[0]"), player.TextOf("Score/Value"));
	player.Picture("DexLeaderboard");
	player.Tap("DexLeaderboardPopupView/Info");
	EXPECT_EQ(player.TextOf("LegendaryRow/Basic"), "+100");
}

TEST_F(OnlineScreens, WhoPlayedOnTwoDevicesIsToldOnceWhichGameGoesOn) {
	StartOnline();
	const std::string account = VelmoraPlatform::current()->identification->player()->accountId();
	player.Tap("SettingsButtonView"); // only what a player does counts as play
	player.Quit();
	constexpr auto visibility = DocumentService::Visibility::Private;
	const auto copy = services.Get<DocumentService>()->Find(visibility, account, "SaveData");
	SaveData other = FromJson<CompressedSaveData>(copy.value().data).Decompress();
	other.deviceId = "tablet";
	other.writes = {{"tablet", 1}};
	const int area = ++other.Get<PlayerStorage>()->highestAchievedStage.area;
	services.Get<DocumentService>()->Store(
		visibility, account, "SaveData", ToJsonValue(CompressedSaveData(other, CompressionMethod::Brotli)));

	player.Start();
	player.WaitForText("in two places");
	player.Reopen();
	player.WaitForText("in two places"); // nobody had closed it
	player.Wait(1);
	player.Picture("PlayedElsewhere");
	EXPECT_EQ(player.Get<IPlayerCacheReader>().highestAchievedStage().area, area);
	player.TapText("Go on");
	player.WaitUntilGone("OptionsPopupView");
	player.Reopen();
	player.Wait(3);
	EXPECT_FALSE(player.SeesText("two places"));
}

TEST_F(OnlineScreens, WhoUpdatesOnlyOneDeviceIsToldOnTheOther) {
	StartOnline();
	const std::string account = VelmoraPlatform::current()->identification->player()->accountId();
	player.Tap("SettingsButtonView");
	player.Quit();
	constexpr auto visibility = DocumentService::Visibility::Private;
	const auto copy = services.Get<DocumentService>()->Find(visibility, account, "SaveData");
	SaveData newer = FromJson<CompressedSaveData>(copy.value().data).Decompress();
	newer.applicationVersion = "99.0.0";
	services.Get<DocumentService>()->Store(
		visibility, account, "SaveData", ToJsonValue(CompressedSaveData(newer, CompressionMethod::Brotli)));

	player.Start();
	player.WaitForText("newer version");
	player.Wait(1);
	player.Picture("NewerElsewhere");
	player.TapText("Go on");
	player.WaitUntilGone("OptionsPopupView");
	player.Wait(70);
	EXPECT_FALSE(player.SeesText("newer version"));
}

TEST_F(OnlineScreens, WhoSignsInToAnOlderAccountIsToldWhereTheOtherGameIs) {
	StartOnline();
	LocalPersistenceDevice::SetHasLeftGuestGame(true);
	player.Reopen();
	player.WaitForText("Welcome back");
	player.Wait(1);
	player.Picture("AccountFound");
	player.TapText("Go on");
	player.WaitUntilGone("OptionsPopupView");
	EXPECT_FALSE(LocalPersistenceDevice::hasLeftGuestGame());
}

TEST_F(OnlineScreens, WhoHasLostTheDevicesKeyIsToldOnceThatTheCloudIsOutOfReach) {
	StartOnline();
	player.Quit();
	Files::Delete(Files::Join(Folders::Current().device, "key"));
	player.TolerateError("token");
	player.ExpectError("cannot read its token");
	player.Start();
	player.WaitForText("lost its key to the cloud");
	player.Wait(1);
	player.Picture("CloudCopyLost");
	player.TapText("Go on");
	player.WaitUntilGone("OptionsPopupView");
	player.ExpectError("cannot read its token");
	player.Reopen();
	player.Wait(3);
	EXPECT_FALSE(player.SeesText("lost its key"));
}

TEST_F(OnlineScreens, DeletingTheAccountBeginsAnew) {
	StartOnline();
	player.Tap("SettingsButtonView");
	player.Tap("DeleteAccount");
	player.ExpectRestart();
	player.ExpectError("Expected game restart");
	player.TapText("Delete");
	player.WaitFor("NewGameView", 60);
	player.Reopen();
	EXPECT_TRUE(player.Get<IRosterReader>().roster().empty());
}

TEST_F(QuietPlay, WithoutAConnectionTheLeaderboardSaysSoAtOnce) {
	Start();
	popups().CreateStageLeaderboardPopup();
	player.WaitForText("No connection", 0.5);
	EXPECT_FALSE(player.Sees("SelfCard"));
}
