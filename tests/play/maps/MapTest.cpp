/*
 * Drives the map pages, the mini map and two list widgets with taps, and checks where the party
 * ends up and what was reported. The map tests set the stage reached in the save and go through
 * the world page to the region of the party. The widget tests show one view by itself, feed it
 * data and collect its reports in a vector. Page changes have to be waited out, because Back is
 * ignored behind the clouds.
 */
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/defeat/ContextualDefeatPopupView.h"
#include "game/maps/screens/levels/BaseLevelListViewController.h"
#include "game/maps/screens/levels/LevelCellView.h"
#include "game/maps/screens/levels/LevelListView.h"
#include "game/maps/screens/levels/SetDropCell.h"
#include "game/maps/screens/pickers/DifficultyDropdownView.h"
#include "game/maps/screens/pickers/StageDropdownView.h"
#include "game/maps/screens/region/LevelSelectPopupView.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/GenericViewStackPopupView.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/localization/LocalizedString.h"

#include <gtest/gtest.h>

namespace {

// Until the clouds have cleared.
void WaitForPage(TestPlayer& player, std::string_view page) {
	player.WaitFor(page);
	player.Wait(1.5);
}

void OpenCurrentRegion(TestPlayer& player) {
	player.Get<IGameplayWriter>().SetInfiniteWalkingEnabled(true);
	player.Tap("MenuTabView/Map");
	WaitForPage(player, "WorldMapView");
	// The marker for the party sits on one island, so its parent leads to the banner of that
	// island, whichever region the save has reached.
	player.Tap(*player.WaitFor("AreaIslandView/Here").parent()->FindNamed("Banner"));
	WaitForPage(player, "RegionMapView");
}

// Feeds the list from data and writes down the index of each level pressed. A change to data shows
// only after Present.
class FixedLevelList final : public BaseLevelListViewController {
public:
	explicit FixedLevelList(ViewControllerContext& context) : BaseLevelListViewController(context) {}

	LevelListData data;
	std::vector<int> selected;

private:
	LevelListData FetchLevelListData(std::int32_t) override { return data; }
	DifficultyDropdownView::Difficulties FetchDifficultiesData() override { return {}; }
	std::int32_t FetchCurrentDifficulty() override { return 0; }
	std::int32_t FetchMaxDifficultyAvailable() override { return 0; }
	void HandleLevelSelected(const Ref<LevelCellView>& level) override { selected.push_back(level->data().levelIndex); }
	void HandleSetSelected(const Ref<SetDropCell>&) override {}
};

} // namespace

TEST(Map, ThePartyTravelsBackAndTheMiniMapLeadsToTheFrontAgain) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) { save.ReachStage({0, 3, 3}); });
	const auto& stages = player.Get<IPlayerCacheReader>();
	EXPECT_FALSE(player.Sees("MiniMapView/Resume"));
	OpenCurrentRegion(player);
	// This defeat could call up advice later. The five seconds after the journey check that none
	// appears once the party has moved away.
	player.Get<IGameplayWriter>().TriggerDefeat(BattleType::Boss);
	EXPECT_FALSE(player.Sees<DifficultyDropdownView>());

	// The save has reached level 3, so level 5 is still locked while level 1 can be travelled to.
	player.Tap("Minimap Dot Level 5/Dot");
	EXPECT_EQ(player.TextOf("LevelSelectPopupView/Travel"), "Locked");
	player.Wait(1);
	player.Picture("level-select");
	EXPECT_FALSE(player.Sees("OverlayWalletView/WalletCell")) << "it would cover the land's name";
	player.Tap("LevelSelectPopupView/Close");
	player.WaitUntilGone<LevelSelectPopupView>();
	player.Tap("Minimap Dot Level 1/Dot");
	player.Tap("LevelSelectPopupView/Travel");
	player.Wait(1);
	player.Picture("departure");
	player.WaitUntilGone<GenericViewStackPopupView>();
	EXPECT_EQ(stages.currentStage(), AreaIndex(0, 3, 1));
	EXPECT_EQ(player.TextOf("MiniMapView/Name"), "Amber Dunes - 4");

	player.Wait(5);
	EXPECT_FALSE(player.Sees<ContextualDefeatPopupView>()) << "advice about a battle elsewhere";
	player.Picture("mini-map");
	player.TapAt(player.WaitFor("MiniMapView/Name").transform().rectangle()->screenArea().middle());
	player.WaitUntil("the front", [&] { return stages.currentStage() == AreaIndex(0, 3, 3); });
	EXPECT_FALSE(player.Sees("MiniMapView/Resume"));
}

TEST(Map, BothPagesShareTheDifficultyAndTheBackKeyLeavesOneAtATime) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) { save.ReachStage({1, 3, 3}); });
	OpenCurrentRegion(player);
	player.Tap("RegionMapView/Difficulty");
	player.Picture("difficulties");
	// Back folds the open list first and leaves the page in place.
	player.Back();
	EXPECT_FALSE(player.SeesText("Third Helping"));
	player.Tap("RegionMapView/Difficulty");
	// The save has reached first index 1, so the third difficulty is locked: the tap changes
	// nothing, and the list stays open for the next one.
	player.TapText("Third Helping");
	EXPECT_EQ(player.TextOf("RegionMapView/Difficulty/Caption"), "Second Helping");
	player.TapText("Dinner");
	EXPECT_FALSE(player.Sees("RegionMapView/Leader"));

	player.Back();
	player.Back(); // ignored behind the clouds
	WaitForPage(player, "WorldMapView");
	EXPECT_EQ(player.TextOf("WorldMapView/Difficulty/Caption"), "Dinner");
	EXPECT_FALSE(player.Sees("AreaIslandView/Here"));
	EXPECT_FALSE(player.Sees("AreaIslandView/Lock"));
	player.Back();
	player.WaitUntilGone<GenericViewStackPopupView>();
}

TEST(LevelList, ReusesItsCellsAndReportsEachPressOnce) {
	TestPlayer player(PreparedSave::AfterLessons);
	const auto list = player.Get<ViewControllerFactory>().Create<FixedLevelList>();
	list->Load(&player.Show("DummyView"), {}).Forget();
	player.WaitUntil("the list", [&] { return list->loaded(); });
	list->ParentTo(list->viewObject()->parent()->parent(), false);
	EXPECT_FALSE(list->view->GetLevelCellButton());

	list->data.bannerText = "Cellar";
	list->data.setDrops = {
		{.setPieces = 3, .maxSetPieces = 6}, {.setPieces = 6, .maxSetPieces = 6}, {.maxSetPieces = 10}};
	// Shrinking from 5 to 2 and growing to 3 puts the reuse of cells to work. Indices are count *
	// 10 + i, so the last round holds 30 to 32 and the press on cell 1 must report 31. An index
	// from an earlier round, or a listener bound twice, would show in selected.
	for (const int count : {5, 2, 3}) {
		list->data.levelCellData.clear();
		for (int i = 0; i < count; ++i) {
			list->data.levelCellData.push_back({.levelIndex = count * 10 + i,
				.levelName = "Level",
				.levelCompletionTime = TimeSpan::FromSeconds(3723),
				.isLocked = i == 2,
				.buttonLocalization = LocalizedString("Go")});
		}
		list->Present();
	}
	player.Tap("LevelCellView[1]/Start");
	player.Picture("level-list");
	EXPECT_EQ(list->selected, std::vector{31});
	EXPECT_EQ(player.Count("LevelCellView"), 3);
	// The third of the three cells is locked and has no start button.
	EXPECT_EQ(player.Count("LevelCellView/Start"), 2);
	// 3723 seconds are 1 hour, 2 minutes and 3 seconds, of which the cell shows minutes and
	// seconds.
	EXPECT_EQ(player.TextOf("LevelCellView/Time"), "Best 02:03");
	EXPECT_EQ(player.Count("SetDropCell/Warning"), 1);
	EXPECT_EQ(player.Count("SetDropCell/Error"), 1);
	list->Dispose();
}

TEST(StageDropdown, ReportsThePositionOfAnOpenRowAndFoldsUp) {
	TestPlayer player(PreparedSave::AfterLessons);
	auto& dropdown = *player.Show("StageDropdownView").Find<StageDropdownView>();
	std::vector<int> chosen;
	dropdown.onStageSelected.Bind([&](int position) { chosen.push_back(position); });
	// Rows are named one above their number. Stage 7 is the locked third row and reports nothing,
	// while Stage 5 is position 0, which is completed and can be chosen although it is also marked
	// locked.
	dropdown.Setup({{.stageNumber = 4, .isCompleted = true, .isLocked = true}, {.stageNumber = 5, .isSelected = true},
		{.stageNumber = 6, .isLocked = true}});
	player.Tap("StageDropdownView/Field");
	player.Wait(0.5);
	player.TapText("Stage 7");
	player.TapText("Stage 5");
	player.Wait(0.5);
	EXPECT_EQ(chosen, std::vector{0});
	EXPECT_FALSE(player.CanTap("StageDropdownViewCell"));
}
