#include "game/badges/BadgeRepository.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/dex/CritterDexEntry.h"
#include "game/dex/DexService.h"
#include "game/dex/IDexWriter.h"
#include "game/dex/screens/badges/BadgeTierBand.h"
#include "game/dex/screens/critters/DexCellView.h"
#include "game/dex/screens/critters/DexSquareView.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "kit/ScreenQuery.h"
#include "play/QuietPlay.h"

namespace {

class Dex : public QuietPlay {
protected:
	// Beside the chicken, whose reward is taken: a baby fox that was paid for, and a frog at both ages that was not.
	void SetUp() override {
		Start([](SaveBuilder& save) {
			auto& dex = save.Load<CritterDexStorage>();
			dex.entries = {};
			for (const char* id : {"chicken", "fox"}) *dex.GetEntry(id) = {id, true, true, false, true, false};
			*dex.GetEntry("frog") = {"frog", true, true, true, false, false};
		});
	}

	// What the head says when so many entries are known. Each species has two: baby and adult.
	std::string CountOf(int known) {
		return Format("{0:000}/{1:000}", known, 2 * player.Get<CharacterRepository>().characters.size());
	}

	// The species of the grid's first row, from the left.
	std::vector<std::string> FirstRow() {
		player.Wait(1);
		auto squares = ScreenQuery::FindVisible("CritterGrid/DexSquareView");
		std::ranges::sort(squares, {}, [](Object* square) {
			return std::pair(-square->transform().worldPosition().y, square->transform().worldPosition().x);
		});
		std::vector<std::string> ids;
		for (int i = 0; i < 3; ++i) ids.push_back(squares.at(i)->Find<DexSquareView>()->character()->id);
		return ids;
	}

	void TapSquare(const std::string& id) {
		for (Object* square : ScreenQuery::FindVisible("CritterGrid/DexSquareView")) {
			if (square->Find<DexSquareView>()->character()->id == id) return player.Tap(*square->FindNamed("Frame"));
		}
		FAIL() << id << " is not in view";
	}
};

} // namespace

TEST_F(Dex, SortsCollectsBothAgesWithOneTapAndThenOpensThePage) {
	player.Tap("DexButtonView");
	EXPECT_EQ(FirstRow()[0], "frog");
	EXPECT_EQ(player.TextOf("Total"), CountOf(4));
	EXPECT_FALSE(player.Sees("Leaderboard")) << "offline";
	player.Tap("Filter");
	EXPECT_EQ(FirstRow(), (std::vector<std::string>{"frog", "chicken", "fox"}));
	player.Tap("Filter");
	EXPECT_EQ(FirstRow()[0], "chicken");

	const std::int64_t before = gems();
	TapSquare("frog");
	TapSquare("frog");
	player.WaitUntilGone("DexSquareView/Reward");
	TapSquare("frog");
	EXPECT_EQ(player.TextOf("SpeciesName"), "Frog");
	player.Tap("DexPopupView/Close");
	ExpectRewardsToLand();
	EXPECT_EQ(gems(), before + 2);
}

TEST_F(Dex, APageLeadsToItsFamilyAndKeepsTheSecretsOfTheUnknown) {
	popups().CreateDexPopup(false, false, "frog", true, false, false);
	const std::int64_t before = gems();
	player.Wait(0.9);
	player.Picture("DexNewBaby");
	EXPECT_FALSE(player.Sees("Portrait/Reward")) << "not before the baby has been seen";
	player.Wait(0.6);
	player.Picture("DexNewBabyRevealed");
	player.Tap("Portrait/Reward");
	ExpectRewardsToLand();
	EXPECT_EQ(gems(), before + 2);

	player.Tap("BattleTab");
	EXPECT_GE(player.Count("TraitAffinityCell"), 1);
	player.Tap("ActiveSkills/CharacterSkillButtonView[0]");
	player.WaitFor("SkillTooltip/Bubble");
	player.Tap("ActiveSkills/CharacterSkillButtonView[0]");
	player.WaitUntilGone("SkillTooltip/Bubble");

	player.Tap("InfoTab");
	player.Tap("Merges/DexRelativeSquare[0]");
	player.WaitForText("???");
	EXPECT_EQ(player.Count("Ancestors/DexRelativeSquare"), 2);
	EXPECT_FALSE(player.Sees("Merges"));
	player.Tap("BattleTab");
	EXPECT_FALSE(player.Sees("TraitAffinityCell"));
	player.Tap("ActiveSkills/CharacterSkillButtonView[0]");
	player.Wait(0.5);
	EXPECT_FALSE(player.Sees("SkillTooltip/Bubble"));
	player.Tap("BackButton");
	player.WaitFor("CritterGrid/DexSquareView");
}

TEST_F(Dex, TheTiersOfABadgeAreCollectedOneAfterAnother) {
	player.Get<DexService>().SetBadgeScore("area_0", 2);
	const std::int64_t before = gems();
	popups().CreateDexPopup(true, false, "", false, false, false);
	player.Tap("BadgeGrid/DexBadgeCardView[0]");
	player.Tap("Achievement/Collect");
	EXPECT_TRUE(player.Sees("BadgesTab/Pip"));
	player.Tap("Achievement/Collect");
	EXPECT_FALSE(player.Sees("Achievement/Collect"));
	EXPECT_FALSE(player.Sees("BadgesTab/Pip"));

	player.Tap("DexTierCard[2]");
	EXPECT_EQ(player.TextOf("Status/Count"), "0/1");
	EXPECT_EQ(player.TextOf("Status/Date"), "On the way");
	player.Back();
	player.WaitFor("BadgeGrid/DexBadgeCardView");
	player.Back();
	ExpectRewardsToLand();
	EXPECT_EQ(gems(), before + 10 + 20);
}

TEST_F(Dex, ANewMergeIsCountedAndHatchesInTheNest) {
	popups().CreateDexPopup(true, false, "", false, false, false);
	player.Tap("BadgeGrid/DexBadgeCardView[0]");
	player.Get<IDexWriter>().AddCritter("chicken_rat", CharacterAge::Baby, Rarity::Rare, player.Get<Economy>());
	player.Tap("CrittersTab");
	player.WaitFor("CritterGrid");
	EXPECT_EQ(player.TextOf("Total"), CountOf(5));
	player.Tap("DexPopupView/Close");
	player.WaitUntilGone("DexPopupView");

	popups().CreateDexPopup(false, false, "chicken_rat", false, false, false);
	EXPECT_EQ(player.TextOf("DexCritterPageView/Home"), "Hatches in the nest");
}

TEST_F(Dex, ARowTellsWhichAgeWasTapped) {
	const auto icons = player.scope().Create<IconCacheProvider>();
	auto& row = *player.Show("DexCellView").Find<DexCellView>();
	row.LayoutWithCharacterData(player.Get<CharacterRepository>().Item("fox"), {true, true, true, false}, *icons);
	EXPECT_FALSE(player.Sees("DexCellView/Baby/Gem"));
	player.Tap("DexCellView/Adult");
	EXPECT_EQ(row.onCollectReward().value().age, CharacterAge::Adult);
	icons->Dispose();
}

TEST(BadgeTierBand, CountsFromTheTierBeforeUnlessTheScoreIsAFloor) {
	BadgeInformation badge;
	badge.tiers = {{BadgeTier::Bronze, 10, nullptr}, {BadgeTier::Silver, 20, nullptr}};
	BadgeDexEntry entry;
	entry.currentScore = 12;
	badge.condition = std::make_shared<MobKillCondition>();
	EXPECT_EQ(BadgeTierBand(badge, entry, 0).ProgressText(), "10/10");
	EXPECT_EQ(BadgeTierBand(badge, entry, 1).ProgressText(), "2/10");
	badge.condition = std::make_shared<DungeonCompletionCondition>();
	EXPECT_EQ(BadgeTierBand(badge, entry, 1).ProgressText(), "12/20");
}
