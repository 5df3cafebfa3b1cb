#include "game/campaign/AreaIndex.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/newgame/NewGameService.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/TutorialService.h"
#include "play/campaign/CampaignPlay.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/localization/Localizer.h"

#include <gtest/gtest.h>

TEST(FirstRun, LeadsByTapsFromTheStoryPastTheFirstBossAndGoesOnThereNextTime) {
	TestPlayer player;
	player.WaitFor("Speech0");
	EXPECT_FALSE(player.Sees("Continue"));
	player.Tap("NewGameView/Background");
	EXPECT_TRUE(player.Sees("Continue")) << "a tap finishes the text";
	for (int step = 0; step < 4; ++step) {
		player.WaitFor("Speech" + std::to_string(step));
		player.Wait(2);
		player.Picture("story-" + std::to_string(step));
		player.Tap("Continue");
	}

	for (int number = 1; const auto& starter : player.Get<NewGameService>().CreateStarterCharacters()) {
		const std::string stand = "Starter" + std::to_string(number++) + "/";
		EXPECT_EQ(player.TextOf(stand + "Name"), starter->name());
		EXPECT_EQ(player.TextOf(stand + "TraitName"), Localizer::Localize(ToLocalizationKey(starter->traits())).text());
		EXPECT_EQ(player.TextOf(stand + "RoleName"),
			Localizer::Localize(ToLower(NameOf(starter->information().role)) + "_role_name").text());
	}

	player.Picture("starters");
	player.Tap("Starter1/Animal");
	player.WaitFor("StarterName");
	EXPECT_FALSE(player.CanTap("Starter2/Animal"));
	player.Tap("StarterSkills/Skill4");
	EXPECT_TRUE(player.TextOf("StarterSkills/Details/Locked").starts_with("Opens at level "));
	player.Picture("starter-locked-skill");
	player.Tap("Starter2");
	player.Wait(1);
	EXPECT_FALSE(player.Sees("SkipTutorials"));
	const std::string chosen = player.TextOf("StarterName");
	player.Tap("Confirm");
	// The tutorials have plays of their own.
	Preferences::Current().SetInteger(TutorialService::SkipPreference, 1);
	player.WaitUntilGone("NewGameView");
	EXPECT_EQ(player.Get<IRosterReader>().GetPartyMember(0)->name(), chosen);

	const IPlayerCacheReader& progress = player.Get<IPlayerCacheReader>();
	FightUntil(player, "a capture and a beaten boss", [&] {
		if (player.CanTap("CaptureModeView/Capture")) player.Tap("CaptureModeView/Capture");
		if (player.CanTap("BossButton")) player.Tap("BossButton");
		return player.Get<IRosterReader>().rosterSize() > 1 && progress.highestAchievedStage().level > 0;
	});
	const AreaIndex reached = progress.highestAchievedStage();

	player.Reopen();
	EXPECT_FALSE(player.Sees("NewGameView"));
	EXPECT_EQ(player.TextOf("AreaInformationView"), "Clover Meadow - " + std::to_string(reached.level + 1));
	EXPECT_GT(player.Get<IRosterReader>().rosterSize(), 1);
}

TEST(FirstRun, SkippingTheTutorialsTakesTheFirstStarterAndOpensEverything) {
	TestPlayer player(PreparedSave::Nothing,
		[](SaveBuilder& save) { save.Get<RemoteConfig>().featureFlags().skipFtueEnabled = true; });
	player.Tap("NewGameView/Skip");
	player.Tap("SkipTutorials");
	player.Tap("Starter3");
	player.WaitUntilGone("NewGameView");

	EXPECT_EQ(Preferences::Current().GetInteger(TutorialService::SkipPreference), 1);
	EXPECT_EQ(
		player.Get<IRosterReader>().GetPartyMember(0)->id(), player.Get<CharacterRepository>().starterCharacters[0]);
	EXPECT_TRUE(player.Sees("SpeedUpButtonView"));
}
