#include "game/app/GameRestartHandler.h"
#include "game/app/GameScope.h"
#include "game/config/RemoteConfig.h"
#include "game/events/GameRestartEvent.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "kit/TestPlayer.h"
#include "services/ConfigurationService.h"
#include "services/LanguageFileService.h"
#include "services/LocalServices.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/localization/Localization.h"
#include "velmora/platform/localization/Localizer.h"
#include "velmora/platform/localization/languages/DataHolder.h"
#include "velmora/platform/localization/remote/RemoteAssetsClient.h"

#include <gtest/gtest.h>

using LocalizationInternal::DataHolder;

// The real game with a network, which leads to the local stand-in.
class OnlineStartTest : public testing::Test {
protected:
	OnlineStartTest() { player.device().reachable = Reachability::ReachableViaLocalAreaNetwork; }

	std::optional<LocalServices> services{std::in_place};
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services->Settings())};
	// Downloaded texts would stay for the tests that follow.
	Replaced<DataHolder> texts{DataHolder::MakeDefault()};
	TestPlayer player{TestPlayer::Closed()};
};

TEST_F(OnlineStartTest, ABalanceChangeHoldsAlsoWhenTheServiceIsGone) {
	services->Get<ConfigurationService>()->SetScope(
		"EnemyRepository", JsonValue::Parse(R"({"Enemies": [{"id": "ghost", "hp": 9}]})"));
	const auto health = [this] { return player.Get<IRemoteConfig>().enemyRepository().enemies.At("ghost")->hp; };
	player.Start();
	EXPECT_EQ(health(), 9);

	player.Quit();
	services.reset();
	player.Start();
	EXPECT_EQ(health(), 9);
	EXPECT_TRUE(player.Get<IRemoteConfig>().featureFlags().storeV2Enabled);
}

TEST_F(OnlineStartTest, TabsOfANewerVersionAreLeftOut) {
	services->Get<ConfigurationService>()->SetScope(
		"GameViewConfigs", JsonValue::Parse(R"({"menuTabs": [0, 77, 2], "characterTabs": [0, 77]})"));
	player.Start(PreparedSave::AfterLessons);
	const GameViewConfigs& tabs = player.Get<IRemoteConfig>().gameViewConfigs();
	EXPECT_EQ(tabs.menuTabs.size(), 6u); // the shipped ones and the dex
	EXPECT_EQ(tabs.characterTabs.size(), 2u);
}

// However late they come, and whether the game ends itself or is ended.
TEST_F(OnlineStartTest, ThreeFailuresLeadToTheShippedConfiguration) {
	services->Get<ConfigurationService>()->SetScope(
		"EnemyRepository", JsonValue::Parse(R"({"Enemies": [{"id": "ghost", "hp": 9}]})"));
	const auto usesService = [this] { return player.Get<IRemoteConfig>().enemyRepository().enemies.Contains("ghost"); };
	player.Start();
	player.Kill();
	player.Start();
	for (int restart = 0; restart < 2; ++restart) {
		EXPECT_TRUE(usesService());
		player.Sleep(TimeSpan::FromHours(2));
		GameRestartEvent::Trigger(RestartReason::Failure);
		player.WaitForRestart();
	}
	EXPECT_FALSE(usesService());
	player.Reopen(TimeSpan::FromMinutes(61));
	EXPECT_TRUE(usesService()) << "an hour between two starts forgives one";
	player.Kill();
	player.Start();
	EXPECT_FALSE(usesService());
}

TEST(BrokenBattle, RestartsTheGame) {
	TestPlayer player(PreparedSave::MiddleGame);
	player.ExpectError("the map has no such key");
	player.ExpectRestart();
	player.Get<EnemyRepository>().enemies.Clear();
	player.WaitUntil("the restart", [] { return !GameScope::IsGameUp(); }, 120);
	player.WaitUntil("the game", &GameScope::IsGameUp, 60);
	player.Wait(60);
}

TEST(EndlessRestart, EndsWithAMessageUnlessThePlayerWantsIt) {
	TestPlayer player;
	for (int restart = 0; restart < 7; ++restart) player.Restart();
	player.ExpectError("also with the shipped configuration");
	for (int failure = 0; failure < 6; ++failure) {
		player.WaitUntil("the game", &GameScope::IsGameUp);
		player.ExpectRestart();
		GameRestartEvent::Trigger(RestartReason::Failure);
		player.Step(10);
	}
	player.WaitForText("The game keeps failing. Please update it, or try again later. Nothing is lost.");
	EXPECT_EQ(std::exchange(ExitStatus::Current().code, 0), ExitStatus::Failure);
	player.Quit();
	player.Start(); // the player may always try again
	EXPECT_TRUE(GameRestartHandler::needsShippedConfiguration());
	player.Reopen(TimeSpan::FromMinutes(61));
	EXPECT_FALSE(GameRestartHandler::needsShippedConfiguration()) << "a mended game would ignore the service for hours";
}

TEST_F(OnlineStartTest, ABrazilianDevicePlaysInPortugueseAndCanFetchNewerTexts) {
	player.device().language = "pt";
	player.device().country = "BR";
	player.Start();
	EXPECT_EQ(Localizer::Localize("fire_trait_name").text(), "Fogo");

	services->Get<LanguageFileService>()->Upload(
		"pt-BR", JsonValue::Parse(R"({"vqz_i18n_version": "99.0", "fire_trait_name": "Chama"})"));
	const Task<> download = Localization::DownloadFromRemoteAssetsAsync(
		Make<RemoteAssetsClient>(RemoteAssetsClient::ProductionUrl(), "game", 1), {}, 30);
	player.WaitUntil("the download", [&] { return download.isEnded(); }, 600);
	EXPECT_EQ(Localizer::Localize("fire_trait_name").text(), "Chama");
}
