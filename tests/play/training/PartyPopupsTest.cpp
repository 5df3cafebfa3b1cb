#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/config/RemoteConfig.h"
#include "game/data/FeatureFlags.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/party/screens/selection/PartySelectionPopupViewController.h"
#include "kit/CacheComparison.h"
#include "kit/ScreenQuery.h"
#include "play/training/CritterPicking.h"

#include <gtest/gtest.h>

namespace {

using Ids = IRosterReader::PartyIds;

void AddFriends(SaveBuilder& save) {
	StartAlone(save);
	for (const char* id : {"a", "b", "c", "d", "e"}) AddReserve(save, id, "pig");
}

TEST(PartyManagement, EditsKeepTheirGapsAndCountOnlyWhenConfirmed) {
	TestPlayer player(PreparedSave::New, AddFriends);
	StopBattles(player);
	const Ids before = player.Get<IRosterReader>().partyMembers();
	player.Tap("PartyButton");
	player.Tap("Places/Slot1");
	player.WaitForText("Take somebody along.");
	player.Tap("Confirm");
	player.Tap("Reset");
	EXPECT_FALSE(player.Sees("AdvancedPartyManagementPopupView/Warning"));

	for (const char* id : {"a", "b", "c", "d", "e"}) TapCard(player, id);
	player.WaitForText("The party is full.");
	player.Tap("Places/Slot2");
	player.Get<IRosterReader>().healingCharacters().Add(CritterOf(player, "a"));
	CritterOf(player, "a")->currentHp().Set(1);
	TapCard(player, "a");
	player.WaitForText("still napping");
	TapCard(player, "e");
	player.Get<IGameplayEventTrigger>().LockPartyManagement();
	player.WaitForText("Not in the middle of a fight!");
	player.Tap("Confirm");
	EXPECT_EQ(player.Get<IRosterReader>().partyMembers(), before);
	player.Get<IGameplayEventTrigger>().UnlockPartyManagement();
	player.Tap("Confirm");
	player.WaitUntilGone("AdvancedPartyManagementPopupView");

	player.Reopen();
	EXPECT_EQ(player.Get<IRosterReader>().partyMembers(), (Ids{before[0], "e", "b", "c", "d"}));
}

TEST(PartyManagement, ABoughtSlotTakesTheCritterThatWasTapped) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		AddFriends(save);
		save.Load<RosterStorage>().lockedPartySlots = 2;
		save.SetAmount(ItemType::HardCurrency, 9'000);
		save.Get<RemoteConfig>().featureFlags().improvedCollectionFtue = false;
	});
	StopBattles(player);
	player.Tap("PartyButton");
	for (const char* id : {"a", "b", "d"}) TapCard(player, id);
	player.Tap("Options/UiButton[1]");
	player.WaitUntilGone("OptionsPopupView");
	EXPECT_TRUE(player.SeesText("With a new party, this stage starts over."));
	player.Tap(
		player.WaitFor("Roster/IncreaseRosterButtonView[0]").FindInParents<VirtualGridCellContainer>()->object());
	player.WaitForText("More beds");
	player.Back();
	player.Tap("Confirm");
	EXPECT_EQ(player.Get<IRosterReader>().partyMembers()[3], "d");
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST(PartyManagement, ADoubleTapOnTheLastFriendOffersNoBeds) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		AddReserve(save, "a", "pig");
	});
	StopBattles(player);
	player.Tap("PartyButton");
	player.WaitUntil("the card", [&] { return CardOf(player, "a") != nullptr; });
	player.Wait(0.5);
	const Vector2 card = ScreenQuery::VisibleRect(CardOf(player, "a")->object())->middle();
	player.TapAt(card);
	player.Step(2);
	player.TapAt(card);
	player.Wait(1);
	EXPECT_FALSE(player.Sees("OptionsPopupView"));
	player.TapAt(card);
	player.WaitForText("More beds");
}

TEST(PartySelection, HandsOverThePartyAndKeepsToTheStagesThatAreOpen) {
	TestPlayer player(PreparedSave::New, AddFriends);
	StopBattles(player);
	const auto dungeon = player.Get<DungeonsRepository>().dungeonConfigMap.At("iron_wardrobe");
	IDungeonWriter& dungeons = player.Get<IDungeonWriter>();
	const auto popup = std::dynamic_pointer_cast<PartySelectionPopupViewController>(
		player.Get<PopupFactory>().CreatePartySelection(player.scope().Get<IRosterReader>(),
			Localizer::Localize("battle_label"), UIButtonIcon::DungeonTicket2, {}, dungeon));
	std::vector<std::string> fighters;
	int sweeps = 0;
	popup->onPartySelected().Bind([&](const std::vector<std::string>& ids) { fighters = ids; });
	popup->onSweepLastSelected().Bind([&] { ++sweeps; });
	player.Tap("Sweep");
	EXPECT_EQ(sweeps, 0);

	dungeons.SetDungeonProgress(dungeon->id, 0, 2);
	dungeons.NotifyDungeonProgressChanged();
	player.Tap("Stage/Next");
	EXPECT_EQ(player.TextOf("Stages/Field"), "Stage 3");
	player.Tap("Stages/Field");
	player.Wait(0.5);
	player.Picture("party-stages");
	player.Back();
	player.WaitUntilGone("StageDropdownViewCell");
	player.Tap("Stages/Field");
	player.Tap("StageDropdownViewCell[0]");
	EXPECT_EQ(dungeons.GetDungeonProgress(dungeon->id)->selectedLevel, 0);
	player.Tap("Drops/SetDropCell");
	player.WaitForText("pieces:");
	player.Wait(0.5);
	player.Picture("party-set");
	player.Tap("Sweep");
	EXPECT_EQ(sweeps, 1);

	const Ids party = player.Get<IRosterReader>().partyMembers();
	for (const char* id : {"a", "b"}) TapCard(player, id);
	player.Tap("Places/Slot2");
	player.Tap("Confirm");
	EXPECT_EQ(fighters, (std::vector<std::string>{party[0], "", "b", "", ""}));
	EXPECT_EQ(player.Get<IRosterReader>().partyMembers(), party);
}

} // namespace
