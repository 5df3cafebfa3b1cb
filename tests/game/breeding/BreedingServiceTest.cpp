#include "game/breeding/BreedingService.h"

#include "game/breeding/BreedingOutcomes.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "game/roster/IRosterReader.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/text/Format.h"

namespace {

using Critter = std::shared_ptr<NewCharacterHandler>;

class BreedingServiceTest : public GameServicesFixture {
protected:
	Critter Breed(const std::string& partner) {
		return Get<BreedingService>().Breed(Leader(), Get<IRosterReader>().GetCharacterHandler(partner), {}).result();
	}
	double cooldown() { return Get<Economy>().BreedingCooldown(); }

	const std::string mother = GiveCritter("rat", Gender::Female)->uniqueId();
};

} // namespace

TEST(BreedingOutcomes, TheSpeciesOfARarityShareItsWeightAndMergesNeedAllTheirAncestors) {
	EconomyRepository balance;
	balance.gachaWeightsPerRarity = {0, 0.5f, 0, 0.25f, 0, 0};
	CharacterRepository repository;
	const auto add = [&](const char* id, Rarity rarity, std::vector<std::string> ancestors) {
		const auto species = std::make_shared<CharacterInformation>();
		species->id = id;
		species->rarity = rarity;
		species->ancestorsIds = std::move(ancestors);
		repository.characterInformationList.push_back(species);
		return species;
	};
	add("a_b", Rarity::Rare, {"a", "b"});
	const auto a = add("a", Rarity::Common, {"a"});
	const auto b = add("b", Rarity::Common, {"b"});
	add("a_c", Rarity::Rare, {"a", "c"});
	add("stray", Rarity::Common, {});
	add("myth", Rarity::Mythic, {});
	add("weightless", Rarity::Epic, {"b"});

	std::string outcomes;
	for (const auto& [species, weight] : GetBreedingOutcomes(*a, *b, repository, Economy(balance))) {
		outcomes += Format("{0}={1} ", species->id, weight);
	}
	EXPECT_EQ(outcomes, "a_b=250 a=166 b=166 stray=166 weightless=0 ");
}

TEST_F(BreedingServiceTest, TheFirstBreedingIsFreeAndGivesTheMerge) {
	SetAmount(ItemType::SoftCurrency, 0);
	EXPECT_EQ(Breed(mother)->id(), "chicken_rat");
	EXPECT_EQ(Disagreements(), "");

	const std::string other = GiveCritter("pig", Gender::Female)->uniqueId();
	ExpectRestart("Not enough soft currency for breeding", [&] { EXPECT_FALSE(Breed(other)); });
	SetAmount(ItemType::SoftCurrency, Get<Economy>().BreedCost());
	EXPECT_TRUE(Breed(other));
	EXPECT_EQ(Amount(ItemType::SoftCurrency), 0);
	EXPECT_EQ(Leader()->instance()->breedCount(), 2);
}

TEST_F(BreedingServiceTest, ItTakesAMaleAndARestedFemale) {
	SetAmount(ItemType::SoftCurrency, 100'000);
	ExpectRestart("both characters have same gender", [&] { Breed(GiveCritter("pig")->uniqueId()); });
	Breed(mother);
	Pass(cooldown() - 10);
	ExpectRestart("can breed again in 10 seconds", [&] { Breed(mother); });
	Pass(10);
	EXPECT_TRUE(Breed(mother));
}

TEST_F(BreedingServiceTest, AClockSetBackCostsOneRestAtMost) {
	SetAmount(ItemType::SoftCurrency, 100'000);
	Breed(mother);
	Reopen(-365 * 86400.0);
	Pass(cooldown());
	EXPECT_TRUE(Breed(mother));
}
