/*
 * Plays the last boss fight from a prepared save and checks what follows. FaceTheLastBoss puts the
 * save right before that fight, and LastLandOnMap reads the map's banner before and after it, so
 * the two readings show what the victory changed. Reopening at the end checks that the farewell
 * comes only once.
 */
#include "game/badges/BadgeDexEntry.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dex/IDexReader.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "play/campaign/CampaignPlay.h"
#include "play/tutorials/Flows.h"
#include "velmora/engine/text/Label.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* Farewell = "That was the last boss!";

void FaceTheLastBoss(SaveBuilder& save) {
	save.ReachStage({3, 11, 6});
	save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
	save.Load<BadgeDexStorage>().GetEntry("area_11")->currentScore = 3;
	// Zero leaves this lesson still to come, and its farewell is what the test waits for after the
	// victory.
	save.Load<TutorialStorage>().tutorials.Set("BeatLastBoss", 0);
}

// Opens and closes the map with the same tab, so the next step finds the battle screen again. The
// check mark adds ", done" to the text, which also keeps the two pictures apart.
std::string LastLandOnMap(TestPlayer& player) {
	player.Tap("MenuTabView/Map");
	player.WaitFor("WorldMapView");
	player.Wait(1.5);
	Object& banner = *player.WaitFor("AreaIslandView/Here").parent()->FindNamed("Banner");
	std::string text = banner.FindInChildren<Label>()->text();
	if (banner.FindNamed("Check")->isActive()) text += ", done";
	player.Picture("map-" + text);
	player.Tap("MenuTabView/Map");
	player.WaitUntilGone("WorldMapView");
	return text;
}

} // namespace

TEST(CampaignEnd, TheLastVictoryIsTheOnlyOneThatLeadsNowhereSoWillowAndTheMapSayIt) {
	TestPlayer player(TestPlayer::Closed{});
	player.seesTutorials = true;
	player.Start(PreparedSave::EndGame, FaceTheLastBoss);
	EXPECT_EQ(LastLandOnMap(player), "Sunspire Temple 86%");

	player.Tap("BossButton");
	player.WaitUntil(
		"the victory",
		[&] {
			WeakenEnemies();
			return player.Get<IGameplayReader>().onVictoryBinder().value() == BattleType::Boss;
		},
		60);
	// Without this pause the check below could pass just because a text had not come up yet.
	player.Wait(1.5);
	player.Picture("victory");
	EXPECT_FALSE(player.SeesText("Off we go!")) << "there is nowhere to go";
	player.WaitForText(Farewell, 30);
	player.WaitFor("DialoguePopupView/Continue");
	player.Picture("afterwards");
	player.Tap("DialoguePopupView/Continue");
	player.WaitUntilGone("DialoguePopupView");
	EXPECT_EQ(LastLandOnMap(player), "Sunspire Temple 100%, done");

	player.Reopen();
	player.Wait(10);
	EXPECT_FALSE(player.SeesText(Farewell)) << "once is enough";
}
