#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/screens/end/BaseDungeonEndView.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupView.h"
#include "game/dungeons/screens/list/DungeonListView.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/requests/IBrokerReader.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/wallet/ItemType.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "play/campaign/CampaignPlay.h"
#include "velmora/engine/tasks/Task.h"

namespace {

constexpr double RunTime = 400; // seconds
constexpr ItemType Ticket = ItemType::DungeonTicket2;

class DungeonScreens : public testing::Test {
protected:
	DungeonScreens() { player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true); }

	void EnterTheWardrobe() {
		player.Tap("MenuTabView/Dungeon");
		player.Tap("DungeonLevelCellView[1]/Enter");
		player.Tap("PartySelectPopupView/Confirm");
		WaitForTheRun();
	}

	// Another player, who has won this many stages of the wardrobe.
	void ChooseThePartyAfter(std::int32_t victories, const char* openLesson = "") {
		player.Quit();
		player.Start(PreparedSave::MiddleGame, [&](SaveBuilder& save) {
			save.SetAmount(Ticket, 30);
			save.Load<TutorialStorage>().tutorials.Remove(openLesson);
			const auto progress = DungeonProgress::NewlyUnlocked();
			progress->currentLevel = progress->selectedLevel = victories;
			save.Load<DungeonStorage>().dungeonProgressMap.Set("iron_wardrobe", progress);
		});
		player.Tap("MenuTabView/Dungeon");
		player.Tap("DungeonLevelCellView[1]/Enter");
	}

	void WaitForTheRun() {
		player.WaitUntil("the run", [&] { return player.CanTap("DungeonGameplayLootView/Leave"); });
		EXPECT_FALSE(player.Get<PopupFactory>().popupStack()->hasActivePopups());
	}

	std::int64_t keys() { return player.Get<IBrokerReader>().Get(Ticket); }
	std::int32_t relics() { return player.Get<IEquipmentsReader>().totalStoredEquipments(); }

	TestPlayer player{PreparedSave::MiddleGame, [](SaveBuilder& save) { save.SetAmount(Ticket, 3); }};
};

} // namespace

TEST_F(DungeonScreens, AWonRunPaysOutOnceAndCanBeSoldFromReplayedLeftAndSwept) {
	const std::int32_t relicsBefore = relics();
	EnterTheWardrobe();
	player.WaitFor("DungeonGameplayLootView/EquipmentLoot", RunTime);
	player.Picture("dungeon-loot");
	player.WaitFor("BossHpBarView/BossName", RunTime);
	EXPECT_EQ(player.TextOf("BossHpBarView/BossName"), "Ironhide");
	EXPECT_FALSE(player.Sees("DungeonAreaInformationView/Waves")) << "it lies under the boss's name";
	player.Wait(4);
	player.Picture("dungeon-boss");
	player.WaitFor<DungeonVictoryPopupView>(RunTime);
	player.Wait(2);
	player.Picture("dungeon-won");
	const int won = player.Count("DungeonVictoryPopupView/Loot/EquipmentCard");
	EXPECT_EQ(relics(), relicsBefore + won);
	EXPECT_EQ(keys(), 2);

	player.Tap("DungeonVictoryPopupView/Loot/EquipmentCard[0]");
	player.Wait(1);
	player.Picture("dungeon-loot-details");
	player.Tap("DungeonVictoryPopupView/Tooltip/Sell");
	EXPECT_EQ(relics(), relicsBefore + won - 1);

	player.Tap("DungeonVictoryPopupView/Replay");
	WaitForTheRun();
	player.Back();
	player.WaitFor("OptionsPopupView");
	player.Wait(1);
	player.Back();
	player.WaitUntilGone("OptionsPopupView");
	player.Tap("DungeonGameplayLootView/Leave");
	player.Tap("OptionsPopupView/Options/UiButton[1]");
	player.WaitFor<DungeonListView>();
	player.Wait(2);
	EXPECT_FALSE(player.Sees<BaseDungeonEndView>());
	EXPECT_EQ(keys(), 2);

	player.Tap("DungeonLevelCellView[1]/Enter");
	player.WaitFor("PartySelectPopupView/Sweep");
	player.Wait(0.5);
	player.Picture("dungeon-repeat");
	EXPECT_TRUE(player.TextOf("PartySelectPopupView/Sweep").starts_with("Repeat stage 1 "));
	player.Tap("PartySelectPopupView/Sweep");
	player.Tap("DungeonVictoryPopupView/Continue");
	player.WaitFor("PartySelectPopupView");
	EXPECT_EQ(keys(), 1);
}

TEST_F(DungeonScreens, BeforeTheLessonOnRelicsATapOnTheCardOfAVictoryGoesOn) {
	ChooseThePartyAfter(1, "EquipGear");
	player.Tap("PartySelectPopupView/Sweep");
	player.WaitFor<DungeonVictoryPopupView>();
	player.Wait(2);
	player.Picture("dungeon-won-early");
	player.TapAt({540, 1300});
	player.WaitFor("PartySelectPopupView");
}

TEST_F(DungeonScreens, AfterMoreVictoriesThanADungeonHasStagesItsLastOneIsPlayed) {
	ChooseThePartyAfter(99);
	player.Tap("PartySelectPopupView/Sweep");
	player.Tap("DungeonVictoryPopupView/Continue");
	player.Tap("PartySelectPopupView/Confirm");
	WaitForTheRun();
}

TEST_F(DungeonScreens, ALostRunCannotBeLeftKeepsTheKeyAndOffersAnotherTry) {
	EnterTheWardrobe();
	player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Enemy);
	player.Tap("DungeonGameplayLootView/Leave");
	player.WaitFor("DungeonDefeatPopupView");
	EXPECT_FALSE(player.Sees("OptionsPopupView"));
	EXPECT_EQ(keys(), 3);

	player.Wait(2);
	player.TapAt({540, 960});
	player.Tap("PartySelectPopupView/Confirm");
	WaitForTheRun();
}

TEST_F(DungeonScreens, PopupsLeaveNothingBehindInARunNorAfterIt) {
	EnterTheWardrobe();
	player.Tap("SettingsButtonView");
	player.Wait(1);
	player.Back();
	player.WaitUntilGone("SettingsPopupView");
	player.Wait(1);
	player.Picture("dungeon-after-settings");
	EXPECT_FALSE(player.Sees("OverlayWalletView/WalletCell")) << "it would cover the dungeon's name";

	player.Tap("SettingsButtonView");
	player.WaitFor("SettingsPopupView");
	player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Enemy);
	player.WaitFor("DungeonDefeatPopupView");
	EXPECT_FALSE(player.Sees("SettingsPopupView"));
	FightUntil(player, "the campaign", [&] { return player.CanTap("SettingsButtonView"); });
	player.Wait(1);
	EXPECT_TRUE(player.Sees("OverlayWalletView/SoftCurrency"));
}

TEST_F(DungeonScreens, WithoutAKeyTheRunStartsOnlyAfterOneIsBought) {
	player.Quit();
	player.Start(PreparedSave::MiddleGame, [](SaveBuilder& save) { save.SetAmount(Ticket, 0); });
	player.Tap("MenuTabView/Dungeon");
	player.Tap("DungeonLevelCellView[1]/Enter");
	player.Tap("PartySelectPopupView/Confirm");
	player.Tap("OptionsPopupView/Option0");
	WaitForTheRun();
}
