/*
 * Plays the roster screen: choosing, sorting and locking critters, their skills, the Back key and
 * buying more room. Tests shape the save before the game starts where they need to, then call
 * OpenRoster and reach cards through the controller it returns. Expected names, levels and party
 * positions come from the roster cache, which is fetched anew after the game is reopened.
 */
#include "game/data/Economy.h"
#include "game/roster/screens/RosterSizeExpansionHandler.h"
#include "game/save/storages/RosterStorage.h"
#include "game/ui/widgets/IClickable.h"
#include "kit/CacheComparison.h"
#include "play/equipment/Wardrobe.h"
#include "velmora/engine/ui/Rectangle.h"

#include <gtest/gtest.h>

namespace {

using namespace Wardrobe;

// The lookup yields null until the card exists, so the tap has to wait for it and then fetches the
// card again.
void TapCard(TestPlayer& player, const RosterPopupViewController& roster, std::size_t index) {
	player.WaitUntil("the cards", [&] { return !!roster.GetCardByIndex(index); });
	player.Tap(roster.GetCardByIndex(index)->rectangle()->object());
}

TEST(RosterPlay, SelectsSortsAndLocksCritters) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		// The starter can't be locked, so the first tap on the lock brings a refusal. The chicken
		// begins as new, which gives the check after reopening something to find cleared.
		save.Load<RosterStorage>().characters.begin()->value->SetStarterCharacter(true);
		save.AddCritter("chicken").SetNew(true);
	});
	const auto roster = OpenRoster(player);
	const IRosterReader& cache = player.Get<IRosterReader>();
	const std::string leaderHealth = player.TextOf("RosterPopupView/Stats/Health");
	player.Tap("RosterPopupView/LockButton");
	player.WaitForText("is family");

	TapCard(player, *roster, 1);
	EXPECT_EQ(roster->selectedCharacter(), cache.GetPartyMember(1)) << "the party stands first";
	EXPECT_EQ(player.TextOf("RosterPopupView/CritterName"), cache.GetPartyMember(1)->name());
	EXPECT_NE(player.TextOf("RosterPopupView/Stats/Health"), leaderHealth);
	player.Tap("RosterPopupView/LockButton");
	const std::string lockedId = roster->selectedCharacter()->uniqueId();

	player.Tap("Order");
	EXPECT_EQ(player.TextOf("Order"), "Level");
	// Cards of the party come first, so the index equal to its size is the first critter outside
	// it. Sorted by level, no other critter out there may have a higher one.
	TapCard(player, *roster, cache.GetActivePartySize());
	for (const auto& other : cache.GetNonPartyRosterMembers(nullptr))
		EXPECT_LE(other->level(), roster->selectedCharacter()->level());

	player.Tap("MenuTabView/Roster");
	player.WaitUntilGone<RosterPopupView>();
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
	player.Reopen();
	EXPECT_TRUE(player.Get<IRosterReader>().GetCharacterHandler(lockedId)->locked());
	for (const auto& [id, critter] : player.Get<IRosterReader>().roster()) EXPECT_FALSE(critter->isNew());
}

TEST(RosterPlay, ASkillsTooltipGoesWithASecondTapOrAnotherCritter) {
	TestPlayer player(PreparedSave::MiddleGame);
	const auto roster = OpenRoster(player);
	player.Tap("SkillsTab");
	for (const bool bySecondTap : {true, false}) {
		player.Tap("Skill1");
		player.WaitFor("RosterPopupView/SkillTooltip");
		if (bySecondTap)
			player.Tap("Skill1");
		else
			TapCard(player, *roster, 1);
		player.WaitUntilGone("RosterPopupView/SkillTooltip");
	}
}

TEST(RosterPlay, ASkillThatCanBeLearnedIsOfferedAndTellsWhere) {
	std::string reserve;
	TestPlayer player(PreparedSave::AfterLessons, [&](SaveBuilder& save) {
		// The fox takes the leader's place and the goat stays outside the party. Both are level 7,
		// enough for the third skill to be offered but below the 9 that the fourth asks for.
		save.Load<RosterStorage>().partyMembers[0] = save.AddCritter("fox", 7).uniqueId();
		reserve = save.AddCritter("goat", 7).uniqueId();
	});
	const auto roster = OpenRoster(player);
	player.Tap("SkillsTab");
	player.Picture("roster-new-skill");
	EXPECT_EQ(player.TextOf("RosterPopupView/Skill3/Offered"), "New!");
	EXPECT_EQ(player.TextOf("RosterPopupView/Skill4/Locked"), "Lvl 9");
	player.Tap("RosterPopupView/Skill3");
	player.WaitForText("Learn it below the battle");
	EXPECT_FALSE(player.Sees("RosterPopupView/SkillTooltip"));

	// The same offer on a critter outside the party gives other advice, as it has to come along
	// first.
	const auto critter = player.Get<IRosterReader>().GetCharacterHandler(reserve);
	player.Tap(roster->GetCardByCharacter(critter)->rectangle()->object());
	player.Tap("RosterPopupView/Skill3");
	player.WaitForText("Take it along to teach it");
}

TEST(RosterPlay, TheBackKeyClosesWhatIsOpenBeforeTheScreen) {
	TestPlayer player(PreparedSave::MiddleGame, FourRelics);
	const auto roster = OpenRoster(player);
	roster->PresentEquipmentOnLoad(); // as when the battle's panel leads here
	player.Tap("BackToCritters");
	// One press may close just one layer, or the part that the next call waits for would be gone.
	// The calls therefore run from the inside out: tooltip, wardrobe, screen.
	const auto closes = [&](const char* part) {
		player.WaitFor(part);
		player.Wait(0.5);
		player.Back();
		player.WaitUntilGone(part);
	};
	player.Tap("SkillsTab");
	player.Tap("Skill1");
	closes("RosterPopupView/SkillTooltip");
	player.Tap("OutfitTab");
	player.Tap("RosterPopupView/BonusButton");
	closes("RosterPopupView/BonusList");
	player.Tap(roster->GetWeaponSlot()->rectangle()->object());
	player.WaitUntil("a relic", [&] { return !!roster->GetFirstRelic(EquipmentType::Weapon); });
	player.Tap(roster->GetFirstRelic(EquipmentType::Weapon)->rectangle()->object());
	closes("RosterPopupView/StoredTooltip");
	closes("RosterPopupView/Wardrobe");
	closes("RosterPopupView");
}

TEST(RosterPlay, TheListOfBonusesClosesByItsButtonAndByAnyOtherTap) {
	TestPlayer player(PreparedSave::MiddleGame);
	OpenRoster(player);
	// Each round opens the list again. The second round taps the list itself.
	for (const char* closing : {"RosterPopupView/BonusButton", "RosterPopupView/BonusList"}) {
		player.Tap("RosterPopupView/BonusButton");
		player.WaitFor("RosterPopupView/BonusList");
		player.Tap(closing);
		player.WaitUntilGone("RosterPopupView/BonusList");
	}
}

TEST(RosterPlay, GrowsForCoinsUpToItsLimit) {
	TestPlayer player(PreparedSave::MiddleGame, [](SaveBuilder& save) {
		// One expansion is left, and the coins cover exactly its price.
		const int last = save.Get<Economy>().MaxRosterExpansions() - 1;
		save.Load<RosterStorage>().rosterExpansions = static_cast<std::uint8_t>(last);
		save.SetAmount(ItemType::SoftCurrency, save.Get<Economy>().RosterExpansionCost(last));
	});
	OpenRoster(player);
	auto& expansion = player.Get<RosterSizeExpansionHandler>();
	const int capacity = expansion.capacity();
	const int room = capacity - player.Get<IRosterReader>().rosterSize();
	// With 30 critters and, say, 40 places, room is 10: ten more fit without a question, and the
	// eleventh brings it up.
	EXPECT_FALSE(expansion.HandleRosterExpansionIfNeeded(player.Get<PopupFactory>(), room));
	EXPECT_TRUE(expansion.HandleRosterExpansionIfNeeded(player.Get<PopupFactory>(), room + 1));

	player.Tap("OptionsPopupView/Options/UiButton[1]");
	const int larger = capacity + player.Get<Economy>().RosterSlotsPerExpansion();
	EXPECT_EQ(player.TextOf("IncreaseRosterButtonView"), "30/" + std::to_string(larger));
	// That was the last expansion, so the button now explains itself instead of asking.
	player.Tap("IncreaseRosterButtonView");
	player.WaitForText("No more beds fit in");
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
}

} // namespace
