#include "game/roster/RosterService.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/OfferingXpHelper.h"
#include "game/critters/UpgradeOffering.h"
#include "game/data/Economy.h"
#include "game/dex/IDexReader.h"
#include "game/requests/RequestException.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/ICharacterClient.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/CharacterAge.h"
#include "game/save/storages/RosterStorage.h"
#include "game/skills/NewSkillHandler.h"
#include "kit/GameServicesFixture.h"

namespace {

using enum ItemType;
using Critter = std::shared_ptr<NewCharacterHandler>;

constexpr std::int64_t Coins = 1'000'000;

class RosterServiceTest : public GameServicesFixture {
protected:
	RosterServiceTest() { SetAmount(SoftCurrency, Coins); }

	RosterService& service() { return Get<RosterService>(); }
	IRosterReader& roster() { return Get<IRosterReader>(); }
	Economy& economy() { return Get<Economy>(); }
	Critter Find(const std::string& id) { return roster().GetCharacterHandler(id); }

	static std::vector<UpgradeOffering> Offer(
		const std::vector<Critter>& critters, const std::vector<ItemType>& items = {}) {
		std::vector<UpgradeOffering> offerings;
		for (const Critter& critter : critters) offerings.emplace_back(Guid::New(), critter);
		for (const ItemType item : items) offerings.emplace_back(Guid::New(), item);
		return offerings;
	}
	bool RankUp(const Critter& critter, const std::vector<UpgradeOffering>& offerings) {
		bool isNewEvolution = false;
		service().UpgradeCharacterRank(critter, offerings, isNewEvolution);
		return isNewEvolution;
	}
};

} // namespace

TEST_F(RosterServiceTest, ALevelUpEatsItsOfferingsAndLasts) {
	SetAmount(XpConsumable1, 3);
	const std::vector<std::shared_ptr<ICharacterInstance>> food{GiveCritter("rat")->instance()};
	const RosterService::Items treats{{XpConsumable1, 2}};
	const auto preview = Leader()->CloneInstance();
	preview->AddXp(OfferingXpHelper::CalculateOfferingXp(economy(), food, treats), economy());
	ASSERT_GT(preview->level(), 0);

	service().UpgradeCharacterLevel(preview->level(), Leader(), {nullptr, food[0]}, treats);
	EXPECT_EQ(Leader()->currentLevel().value(), preview->level());
	EXPECT_EQ(Disagreements(), "");
	Reopen();
	EXPECT_EQ(Leader()->level(), preview->level());
	EXPECT_EQ(roster().rosterSize(), 1);
	EXPECT_EQ(Amount(XpConsumable1), 1);
	EXPECT_EQ(Amount(SoftCurrency), Coins - economy().LevelUpCost(food, treats));
}

TEST_F(RosterServiceTest, ALevelUpThatBreaksARuleRestartsAndCostsNothing) {
	const std::string rat = GiveCritter("rat")->uniqueId();
	ExpectRestart("RE[403: UpgradeCharacterLevel", [&] { service().UpgradeCharacterLevel(1, Leader(), {}, {}); });
	ExpectRestart("Failed to consume consumable XpConsumable1 x1 for level upgrade",
		[&] { service().UpgradeCharacterLevel(0, Leader(), {Find(rat)->instance()}, {{XpConsumable1, 1}}); });
	ExpectRestart("Character is in the party.",
		[&] { service().UpgradeCharacterLevel(0, Find(rat), {Leader()->instance()}, {}); });
	service().SetLevelCap(0);
	ExpectRestart("Character already at level cap", [&] { service().UpgradeCharacterLevel(0, Leader(), {}, {}); });
	EXPECT_EQ(roster().rosterSize(), 2);
	EXPECT_EQ(Amount(SoftCurrency), Coins);

	service().RemoveLevelCap();
	service().UpgradeCharacterLevel(0, Leader(), {}, {});
}

TEST_F(RosterServiceTest, OnlyTheFirstAdultOfASpeciesIsANewEvolution) {
	SetAmount(RankUpConsumable3, 1);
	const Critter first = GiveCritter("rat");
	EXPECT_TRUE(RankUp(first, Offer({GiveCritter("pig")}, {XpConsumable1})));
	EXPECT_FALSE(RankUp(GiveCritter("rat"), Offer({}, {RankUpConsumable3})));

	EXPECT_EQ(first->currentRank().value(), 1);
	EXPECT_TRUE(Get<IDexReader>().IsCaught("rat", CharacterAge::Adult));
	EXPECT_EQ(Get<IDexReader>().GetBadgeEntry("evolve")->currentScore, 2);
	EXPECT_EQ(Amount(SoftCurrency), Coins - 2 * economy().RankUpCost(0));
	EXPECT_EQ(roster().rosterSize(), 3);
}

TEST_F(RosterServiceTest, ARankUpTakesExactlyWhatTheNextRankNeeds) {
	SetAmount(RankUpConsumable3, 10);
	const std::string bear = GiveCritter("polarbear")->uniqueId();
	const std::string rat = GiveCritter("rat")->uniqueId();
	const std::vector<ItemType> two{RankUpConsumable3, RankUpConsumable3};
	ExpectRestart(
		"Invalid rank up score: expected 3, got 2 : character: polarbear -> 2 | RankUpConsumable3:2, characters: 0",
		[&] { RankUp(Find(bear), Offer({}, two)); });
	ExpectRestart("has rank 0, expected 2", [&] { RankUp(Find(bear), Offer({Find(rat)}, two)); });

	RankUp(Find(bear), Offer({GiveCritter("polarbear")}, two));
	EXPECT_EQ(Find(bear)->rank(), 3);
	ExpectRestart(
		"Rank up ticket rank too low", [&] { RankUp(Find(bear), Offer({}, std::vector(4, RankUpConsumable3))); });
	EXPECT_EQ(Amount(RankUpConsumable3), 8);
}

TEST_F(RosterServiceTest, NoCritterIsSacrificedToItself) {
	const std::string rat = GiveCritter("rat")->uniqueId();
	ICharacterClient& backend = Get<ICharacterClient>();
	EXPECT_EQ(backend.UpgradeCharacterRank(rat, {rat}, {}, {}).result().code, 400);
	EXPECT_EQ(backend.UpgradeCharacterLevel(rat, {rat}, {}, {}).result().code, 400);
	EXPECT_EQ(backend.UpgradeCharacterSkill(rat, {rat}, {}).result().code, 400);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("Cannot sacrifice character to itself", [&] {
		RankUp(Find(rat), Offer({Find(rat)}));
		EXPECT_TRUE(Find(rat));
	});
}

// Cache and save each build a won critter from its reward, and give its skills unique ids of their own.
TEST_F(RosterServiceTest, ASkillUpShowsOnACritterWonInTheSameRun) {
	const Critter rat = GiveCritter("rat");
	const auto upgraded =
		service().UpgradeCharacterSkills(rat, Offer({GiveCritter("rat"), GiveCritter("rat")}), {}).result();
	int ranksGained = 0;
	for (const auto& [previousRank, skill] : upgraded) {
		EXPECT_TRUE(skill->isPurchased());
		ranksGained += skill->skillRank() - previousRank;
	}
	EXPECT_EQ(ranksGained, 2);
	EXPECT_EQ(Amount(SoftCurrency), Coins - 2 * economy().SkillUpCost(Rarity::Common));
}

TEST_F(RosterServiceTest, ASkillUpNeedsTheSameSpeciesAndSkillsWithRoom) {
	const std::string rat = GiveCritter("rat")->uniqueId();
	const auto feed = [&](const std::string& species, std::size_t count) {
		std::vector<Critter> food;
		while (food.size() < count) food.push_back(GiveCritter(species));
		return service().UpgradeCharacterSkills(Find(rat), Offer(food), {}).result();
	};
	ExpectRestart("Sacrifice character type mismatch", [&] { EXPECT_THROW(feed("pig", 1), RequestException); });
	// A new critter has two skills, with four ranks to gain each.
	ExpectRestart("need 9, available 8", [&] { EXPECT_THROW(feed("rat", 9), RequestException); });
	for (const auto& [previousRank, skill] : feed("rat", 8)) EXPECT_EQ(skill->skillRank(), 4);
}

TEST_F(RosterServiceTest, ThePartyClosesItsGapsAndTakesEachCritterOnce) {
	const std::string leader = Leader()->uniqueId();
	const std::string rat = GiveCritter("rat")->uniqueId();
	service().SetParty({"", rat, "", leader});
	const IRosterReader::PartyIds party{rat, leader};
	EXPECT_EQ(roster().partyMembers(), party);
	ExpectRestart("duplicatedMember", [&] { service().SetParty({rat, "", rat}); });
	ExpectRestart("unknownMember", [&] { service().SetParty({"nobody"}); });
	EXPECT_EQ(roster().partyMembers(), party);
}

TEST_F(RosterServiceTest, ASaleIsInTheSaveAtOnceAndShownWhenItsPackIsApplied) {
	const auto pack = service().SellCritters({GiveCritter("rat")->uniqueId(), GiveCritter("pig")->uniqueId()});
	EXPECT_EQ(Amount(SoftCurrency), Coins);
	Get<IRewarderService>().ApplyRewardPack(pack.get(), RewardSource::CharacterSell);
	EXPECT_EQ(Amount(SoftCurrency), Coins + 2 * economy().CritterSellPrice(0));
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("RE[403: SellCritters", [&] { EXPECT_FALSE(service().SellCritters({Leader()->uniqueId()})); });
	ExpectRestart("SellCritters: Critters list is null or empty", [&] { service().SellCritters({}); });
}

TEST_F(RosterServiceTest, PartySlotsGetDearerUntilNoneIsLeft) {
	const std::int64_t first = service().GetPartySlotCost();
	SetAmount(HardCurrency, first - 1);
	EXPECT_FALSE(service().TryPurchasePartySlot());
	SetAmount(HardCurrency, 10'000);
	EXPECT_TRUE(service().TryPurchasePartySlot());
	const std::int64_t second = service().GetPartySlotCost();
	EXPECT_GT(second, first);
	EXPECT_TRUE(service().TryPurchasePartySlot());
	ExpectRestart("RE[403: TryPurchasePartySlot", [&] { EXPECT_FALSE(service().TryPurchasePartySlot()); });
	EXPECT_EQ(Amount(HardCurrency), 10'000 - first - second);
}

TEST_F(RosterServiceTest, TheRosterGrowsUpToItsLastExpansion) {
	for (int bought = 0; bought < economy().MaxRosterExpansions(); ++bought) service().PurchaseRosterIncrease();
	EXPECT_EQ(Saved<RosterStorage>().rosterExpansions, economy().MaxRosterExpansions());
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("already at max expansions", [&] { service().PurchaseRosterIncrease(); });
}

TEST_F(RosterServiceTest, SeeingTheLastNewCritterReachesTheSave) {
	service().RemoveCrittersNewBadge();
	const Critter rat = GiveCritter("rat");
	const auto saved = Saved<RosterStorage>().characters.At(rat->uniqueId());
	ASSERT_TRUE(saved->isNew());
	service().MarkCrittersNewBadgeSeen(rat->uniqueId());
	service().RemoveCrittersNewBadge();
	EXPECT_FALSE(saved->isNew());
}

TEST_F(RosterServiceTest, SeenCrittersReachTheSaveWithTheNextRemovalOfAllMarks) {
	const Critter rat = GiveCritter("rat");
	GiveCritter("pig");
	const auto saved = Saved<RosterStorage>().characters.At(rat->uniqueId());
	service().MarkCrittersNewBadgeSeen(rat->uniqueId());
	EXPECT_FALSE(rat->isNew());
	EXPECT_TRUE(saved->isNew());
	service().RemoveCrittersNewBadge();
	EXPECT_FALSE(saved->isNew());
}
