/*
 * Plays the equipment screens through taps and compares what they show with the save, the wallet
 * and the leader of the party. A play prepares the stock, opens the roster or stops the battle
 * itself, and only then notes coins or stats as its baseline. Relics are found by id in a list,
 * and questions are closed through Answer. Five of the plays end with or include a comparison of
 * the caches with the save, and one reopens the game to see that the outfit lasts. The last two
 * tests measure recycled cells and column counts without opening the roster.
 */
#include "game/critters/CharacterInfoTabType.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/inventory/grid/EquipmentRecyclingGridView.h"
#include "game/equipment/screens/inventory/pages/EquipmentInventoryView.h"
#include "game/equipment/screens/tab/CharacterEquipmentViewController.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/wallet/AmountText.h"
#include "game/wallet/IWalletReader.h"
#include "kit/CacheComparison.h"
#include "play/equipment/Wardrobe.h"
#include "velmora/engine/picture/Image.h"

#include <gtest/gtest.h>

namespace {

using namespace Wardrobe;

std::int64_t Coins(TestPlayer& player) { return player.Get<IWalletReader>().softCurrencyBinder().value(); }

std::int32_t StoredCount(TestPlayer& player) { return player.Get<IEquipmentsReader>().totalStoredEquipments(); }

// Fetches the leader and the slot anew at each call, so it also works after the game was reopened.
// The check for null covers an empty slot, which has no id to read.
std::string Worn(TestPlayer& player, EquipmentType slot) {
	const auto item = Leader(player)->equipment().At(slot);
	return item ? item->uniqueId() : "";
}

// The card of a stored relic in a list.
void TapRelic(TestPlayer& player, std::string_view list, std::string_view id) {
	player.Wait(0.6);
	for (const EquipmentCard* card : player.WaitFor(list).FindAllInChildren<EquipmentCard>()) {
		// Leaves with the first match. Calling this twice with one id taps the same card again,
		// which the sale uses to take a tick back.
		if (card->equipmentInstance()->uniqueId() == id) return player.TapAt(card->rectangle()->screenArea().middle());
	}
	// FAIL ends just this helper. The calling test goes on, and PutOn would still look for its
	// Equip button.
	FAIL() << "No card shows " << id;
}

void PutOn(TestPlayer& player, std::string_view id) {
	TapRelic(player, "Wardrobe/Stock", id);
	player.Tap("StoredTooltip/Equip");
}

// Positions of the buttons in a question. What the first one does depends on the question: when a
// relic is to come off, it throws the relic away instead of leaving things as they are.
constexpr int Refuse = 0;
constexpr int Confirm = 1;

// Waits for the question to go, so it suits only answers that close it. Where the question stays,
// as when coins are lacking, tap the button directly.
void Answer(TestPlayer& player, int option) {
	player.Tap("OptionsPopupView/Options/UiButton[" + std::to_string(option) + "]");
	player.WaitUntilGone("OptionsPopupView");
}

TEST(EquipmentPlay, DressingGivesWhatThePreviewPromisedAndLasts) {
	TestPlayer player(PreparedSave::MiddleGame, FourRelics);
	OpenRoster(player);
	const std::int64_t coins = Coins(player);
	const std::string bare = player.TextOf("RosterPopupView/Stats/Attack");
	// Needed bare, dressed and after Reopen, so it looks up the leader's stat each time instead of
	// keeping a handler.
	const auto attack = [&] { return Leader(player)->stats().At(CharacterStat::Attack).value(); };
	const std::int32_t bareAttack = attack();
	EXPECT_TRUE(player.Sees("RosterPopupView/Boot/Pip"));

	player.Tap("RosterPopupView/Weapon");
	TapRelic(player, "Wardrobe/Stock", "weak-sword");
	EXPECT_FALSE(player.Sees("RosterPopupView/Boot/Pip")) << "the boots have been in view";
	const std::string preview = player.TextOf("RosterPopupView/Stats/Attack");
	player.Tap("StoredTooltip/Dismiss");
	EXPECT_EQ(player.TextOf("RosterPopupView/Stats/Attack"), bare);
	PutOn(player, "weak-sword");
	ASSERT_EQ(Worn(player, EquipmentType::Weapon), "weak-sword");
	ASSERT_GT(attack(), bareAttack);
	// The preview ends with the gain in brackets. If attack went from 100 to 107, the text would
	// have to end in "7)".
	EXPECT_TRUE(preview.ends_with(std::to_string(attack() - bareAttack) + ")")) << preview;
	EXPECT_EQ(Coins(player), coins) << "an empty slot is free";

	PutOn(player, "hat");
	player.WaitForText("Outfit bonus!");
	player.Wait(0.3);
	player.Picture("equipment-bonus-flying");
	player.Wait(1.2);
	player.Picture("equipment-bonus");
	EXPECT_EQ(player.TextOf("RosterPopupView/Row1/Amount"), "+12");
	player.WaitUntilGone("RosterPopupView/BonusList");

	PutOn(player, "strong-sword");
	player.Wait(0.5);
	player.Picture("equipment-swap");
	Answer(player, Confirm);
	// The weak sword leaves the slot and has rank 1, so that rank sets the price. The strong sword
	// coming in has rank 3.
	const std::int64_t coinsAfterSwap = coins - player.Get<Economy>().EquipmentRemovePrice(1);
	EXPECT_EQ(Coins(player), coinsAfterSwap) << "the price is that of the replaced item";
	EXPECT_FALSE(player.SeesText("Outfit bonus!"));

	const std::int32_t dressedAttack = attack();
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
	player.Reopen();
	EXPECT_EQ(Worn(player, EquipmentType::Weapon), "strong-sword");
	EXPECT_EQ(attack(), dressedAttack);
	// Four relics less the hat and the strong sword. The weak sword is back in stock beside the
	// boots.
	EXPECT_EQ(StoredCount(player), 2);
}

TEST(EquipmentPlay, TakingOffNeedsCoinsAndThrowingAwayDoesNot) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		FourRelics(save);
		// Just the price of taking off the hat, which has rank 2. It leaves nothing for the sword.
		save.SetAmount(ItemType::SoftCurrency, save.Get<Economy>().EquipmentRemovePrice(2));
	});
	OpenRoster(player);
	player.Tap("RosterPopupView/Weapon");
	PutOn(player, "hat");
	PutOn(player, "weak-sword");
	const auto askToRemove = [&](const std::string& slot) {
		player.Tap("RosterPopupView/" + slot);
		player.Tap("RosterPopupView/WornTooltip/Remove");
	};

	askToRemove("HeadWear");
	Answer(player, Confirm);
	EXPECT_EQ(Worn(player, EquipmentType::HeadWear), "");
	EXPECT_EQ(Coins(player), 0);

	askToRemove("Weapon");
	// Answer would wait here for a question that stays open. Without coins the sword is still worn
	// a second later, and after Back the same question takes the other answer.
	player.Tap("OptionsPopupView/Options/UiButton[1]");
	player.Wait(1);
	EXPECT_EQ(Worn(player, EquipmentType::Weapon), "weak-sword");
	player.Back();
	Answer(player, Refuse);
	EXPECT_EQ(Worn(player, EquipmentType::Weapon), "");
	// Of the four relics the hat went back into stock and the weak sword is gone, which leaves the
	// strong sword, the hat and the boots.
	EXPECT_EQ(StoredCount(player), 3);
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST(EquipmentPlay, AWornRelicIsUpgradedThroughFailuresUpToItsLimit) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		// Clears the stock so that this sword is the only relic in it. Store gives it rank 0 by
		// default, which the upgrade price below relies on.
		save.Load<InventoryStorage>().equipments = {};
		Store(save, "sword", SetEffect::LifePercentage, EquipmentType::Weapon).SetLevel(13);
	});
	OpenRoster(player);
	player.Tap("RosterPopupView/Weapon");
	PutOn(player, "sword");
	const std::int64_t coins = Coins(player);
	const float power = Leader(player)->powerScore().value();
	player.Tap("RosterPopupView/Weapon");
	player.Tap("RosterPopupView/WornTooltip/Upgrade");
	EXPECT_EQ(player.TextOf("EquipmentUpgradePopupView/Chance"), "Chance: low");

	const auto relic = Leader(player)->equipment().At(EquipmentType::Weapon)->equipmentInstance();
	int attempts = 0;
	// From 13 to 15 takes two successes, so a count above 2 proves that an attempt failed. The cap
	// of 60 ends the loop if the successes stay away.
	for (; relic->level() < 15 && attempts < 60; ++attempts) {
		const int before = relic->level();
		player.Tap("Attempt");
		player.Wait(0.8);
		player.Picture("equipment-upgrade-blow");
		const bool success = relic->level() > before;
		player.WaitForText(success ? "It fits!" : "Oops");
		player.Wait(0.2);
		player.Picture(success ? "equipment-upgrade-success" : "equipment-upgrade-failure");
		player.Wait(0.7);
	}
	EXPECT_GT(attempts, 2) << "some attempts fail";
	EXPECT_EQ(Coins(player), coins - attempts * player.Get<Economy>().EquipmentUpgradePrice(0));
	EXPECT_GT(Leader(player)->powerScore().value(), power);
	EXPECT_FALSE(player.Sees("EquipmentUpgradePopupView/Chance"));

	player.Tap("EquipmentUpgradePopupView/Close");
	player.WaitUntilGone("EquipmentUpgradePopupView");
	EXPECT_EQ(player.TextOf("RosterPopupView/WornTooltip/Upgrade"), "Max level");
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST(EquipmentPlay, TheSaleTakesWhatIsTickedAlsoInFoldedGroups) {
	TestPlayer player(PreparedSave::MiddleGame, FourRelics);
	OpenRoster(player);
	const Economy& economy = player.Get<Economy>();
	const std::int64_t coins = Coins(player);
	player.Tap("RosterPopupView/Weapon");
	player.Tap("SellMany");
	// Nothing is ticked yet, so this sells nothing and the shelves stay open for the taps that
	// follow.
	player.Tap("SellTicked");
	// The second tap on the weak sword takes its tick away. That leaves the hat and the boots, of
	// rank 2 and 0, for the proceeds.
	for (const char* id : {"hat", "boots", "weak-sword", "weak-sword"}) TapRelic(player, "Shelves", id);
	const std::int64_t proceeds = economy.EquipmentSellPrice(2) + economy.EquipmentSellPrice(0);
	EXPECT_EQ(player.TextOf("Ticked"), "2");
	EXPECT_EQ(player.TextOf("Proceeds"), ToGroupedString(proceeds));
	player.Tap("SellTicked");
	player.WaitUntil("the coins", [&] { return Coins(player) == coins + proceeds; });
	EXPECT_EQ(player.Count("Wardrobe/EquipmentCard"), 2);
	EXPECT_EQ(player.Count("Wardrobe/RosterEquipmentHeaderCellView"), 1) << "an empty set has no header";

	player.Tap("SellMany");
	// Folding the group takes its cards out of view, yet SelectAll has to tick them too.
	player.Tap("Shelves/RosterEquipmentHeaderCellView");
	EXPECT_EQ(player.Count("Shelves/EquipmentCard"), 0);
	player.Tap("SelectAll");
	player.Tap("SellTicked");
	player.Wait(4);
	EXPECT_EQ(StoredCount(player), 0);
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

TEST(EquipmentPlay, TheTabBelowTheBattleLeadsToTheInventory) {
	TestPlayer player(PreparedSave::MiddleGame, FourRelics);
	FreezeBattle();
	player.TapText("Outfit");
	player.Tap("SimpleCharacterEquipmentView/HeadWear");
	player.Wait(0.4);
	player.Picture("equipment-empty-slot");
	player.Tap("WornTooltip/Manage");
	PutOn(player, "hat");
	player.Tap("MenuTabView/Roster");
	player.WaitUntilGone<RosterPopupView>();

	player.Tap("SimpleCharacterEquipmentView/HeadWear");
	EXPECT_EQ(player.TextOf("WornTooltip/Kind"), "Hat");
	player.Wait(0.4);
	player.Picture("equipment-worn-tooltip");
	player.Tap("SimpleCharacterEquipmentView/HeadWear");
	player.WaitUntilGone("WornTooltip");
	player.Tap("ModeSwitch");
	player.WaitFor("LiveStats");
	player.Picture("equipment-live-stats");
}

// Keeps the leader selected for the tab that is built by hand: the binder starts out with that
// handler, and Set does nothing.
class LeaderSelection final : public ICharacterSelectionHandler {
public:
	explicit LeaderSelection(TestPlayer& player) : selected(false, Leader(player)) {}
	IEventBinder<std::shared_ptr<NewCharacterHandler>>& selectedCharacterBinder() override { return selected; }
	void Set(std::int32_t) override {}

private:
	BindableEvent<std::shared_ptr<NewCharacterHandler>> selected;
};

// The shipped configuration lists the simple tab, so this one is put in its frame by hand.
TEST(EquipmentPlay, TheFullTabSellsAndEquipsFromThePagesOfItsSets) {
	TestPlayer player(PreparedSave::MiddleGame, FourRelics);
	FreezeBattle();
	player.TapText("Outfit");
	Object& simpleTab = player.WaitFor("SimpleCharacterEquipmentView");
	simpleTab.SetActive(false);
	const auto tab = player.Get<ViewControllerFactory>().CreateCharacterInfoTab(
		nullptr, std::make_shared<LeaderSelection>(player), CharacterInfoTabType::Equipment);
	tab->Load(simpleTab.parent(), {}).Forget();
	player.WaitFor<CharacterEquipmentView>();
	player.Wait(0.5);
	player.Picture("equipment-sets");

	player.Tap("SetPage/SetButton[2]");
	// Two swords and the hat make three. Selling one sword and wearing the hat brings the count
	// down to 1 further below.
	EXPECT_EQ(player.TextOf("Wardrobe/Header"), "Picnic [3/30]");
	const auto firstCard = std::dynamic_pointer_cast<CharacterEquipmentViewController>(tab)->GetInventoryCard(0);
	EXPECT_EQ(dynamic_cast<EquipmentCard&>(*firstCard).equipmentInstance()->uniqueId(), "strong-sword");
	TapRelic(player, "ItemPage", "weak-sword");
	player.Wait(0.4);
	player.Picture("equipment-set-page");
	const std::int64_t expected = Coins(player) + player.Get<Economy>().EquipmentSellPrice(1);
	player.Tap("StoredTooltip/Sell");
	Answer(player, Confirm);
	player.WaitUntil("the coins", [&] { return Coins(player) == expected; });

	TapRelic(player, "ItemPage", "hat");
	player.Tap("StoredTooltip/Equip");
	EXPECT_EQ(Worn(player, EquipmentType::HeadWear), "hat");
	EXPECT_EQ(player.TextOf("Wardrobe/Header"), "Picnic [1/30]");
	player.Tap("Wardrobe/Return");
	EXPECT_EQ(player.TextOf("Wardrobe/Header"), "Outfits");
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
	tab->Dispose();
}

TEST(EquipmentPlay, TheRecyclingGridsMakeCellsOnlyForWhatIsInView) {
	TestPlayer player(PreparedSave::MiddleGame);
	for (const char* address : {"EquipmentRecyclingGridView", "RecyclingCritterGridView"}) {
		int filled = 0;
		Object& grid = player.Show(address);
		// The callback counts the cells that are filled. A grid that built them all would report
		// 1000, and one that stayed empty would report 0.
		grid.Find<RecyclingGrid>()->Show(1000, [&](Object&, int) { ++filled; });
		EXPECT_TRUE(filled > 0 && filled < 100) << address << " filled " << filled;
		grid.Destroy();
	}
}

TEST(EquipmentInventoryView, CentresAtLeastFourColumns) {
	EXPECT_EQ(EquipmentInventoryView::ColumnsFor(800).count, 5);
	EXPECT_EQ(EquipmentInventoryView::ColumnsFor(800).padding, 28);
	EXPECT_EQ(EquipmentInventoryView::ColumnsFor(500).count, 4);
}

} // namespace
