/*
 * Checks how the critter factory creates critters and repairs saved ones. Each test starts from a
 * fresh kit world, calls its factory and reads the outcome from the skill slots, gender and
 * equipment. The repair tests first damage a critter by hand and then send it through Validate,
 * which also hands over the two maps between which the factory moves critters. Since skills are
 * drawn at random, the expectations name the outcomes that may come up, or facts that hold for
 * each of them.
 */
#include "game/skills/SkillsHelper.h"
#include "kit/CritterWorld.h"
#include "kit/GameLog.h"
#include "velmora/base/Exception.h"

#include <gtest/gtest.h>

class CharacterFactoryTest : public testing::Test {
protected:
	CritterWorld world;
	// Bound to the world above, so the world must stay declared first: members are initialised in
	// the order of their declaration.
	CharacterFactory& factory = world.factory();
	CharacterFactory::Critters roster;
	CharacterFactory::Critters unknown;

	// Joins the ids slot by slot and marks an open skill with "!", so that one comparison covers
	// choice, order and state. The slots must not hold null.
	static std::string SkillsOf(const CharacterInstance& critter) {
		std::string skills;
		for (const auto& skill : critter.skills()) {
			skills += (skills.empty() ? "" : " ") + skill->skillId();
			if (skill->IsUnlocked()) skills += "!";
		}
		return skills;
	}
	void Validate(const std::shared_ptr<CharacterInstance>& critter) {
		factory.ValidateCharacterInstance(critter, roster, unknown);
	}
};

TEST_F(CharacterFactoryTest, NewCrittersDrawEachSkillOnce) {
	// A single draw could pass by luck; twenty make a wrong mix likely to show.
	for (int i = 0; i < 20; ++i) {
		const auto rat = factory.InstantiateCharacter("rat", RewardSource::Store);
		const std::string skills = SkillsOf(*rat);
		// The passive, a base skill, the role's, the second, one of the trait and the third.
		EXPECT_TRUE(
			skills == "sneak! tackle! tackle bite howl tackle" || skills == "sneak! bite! tackle tackle howl tackle")
			<< skills;
		EXPECT_NE(rat->gender(), Gender::Undefined);
		EXPECT_EQ(rat->items().size(), 6u);
		EXPECT_TRUE(rat->isNew());
	}
	EXPECT_EQ(factory.InstantiateCharacter("chicken", RewardSource::Store)->rank(), 2);
	EXPECT_THROW(factory.InstantiateCharacter("dodo", RewardSource::Store), ArgumentException);
}

TEST_F(CharacterFactoryTest, WithoutAPoolAnyFittingSkillWillDo) {
	GameLog log;
	// The list is copied, because the returned pointer is dropped at the end of this statement.
	const auto skills = factory.InstantiateCharacter("axolotl", RewardSource::Store)->skills();
	EXPECT_EQ(skills[0]->skillId(), "tackle") << "there is no passive";
	EXPECT_EQ(skills[1]->skillId(), "tackle") << "the only one left for its range, role and rarity";
	EXPECT_EQ(
		log.lines.at(0), "breadcrumb: No skill pool Base found for character Axolotl, using deprecated method instead");
}

TEST_F(CharacterFactoryTest, SkillsOfTheOwnRarityAreDrawnMost) {
	const Economy economy(world.economyData);
	const CharacterInformation& rare = world.characters.Item("chicken");
	CharacterSkillInformation skill;
	skill.roleAvailability = CharacterRole::Any;
	// For a rare species the weights fit 100 divided by one more than the distance in rarity, plus
	// 1: 100 / 1 + 1 = 101, 100 / 2 + 1 = 51 and, in whole numbers, 100 / 3 + 1 = 34. A skill
	// rarer than the critter is left with the 1.
	const std::pair<Rarity, int> weights[] = {
		{Rarity::Rare, 101}, {Rarity::Uncommon, 51}, {Rarity::Common, 34}, {Rarity::Epic, 1}};
	for (const auto& [rarity, weight] : weights) {
		skill.rarity = rarity;
		EXPECT_EQ(GetSkillGenerationWeight(economy, rare, skill, true), weight);
	}
	skill.rarity = Rarity::Rare;
	EXPECT_EQ(GetSkillGenerationWeight(economy, rare, skill, false), 121);
}

TEST_F(CharacterFactoryTest, RewardsBringTheirSkills) {
	// The list is changed by the call: the factory draws a skill for the empty third entry and
	// writes it back, so the caller can see what was chosen.
	std::vector<std::string> skills{"a", "b", "", "d", "e", "f"};
	const auto critter = factory.InstantiateCharacterWithSkillsSet(
		"rat", RewardSource::Store, skills, "id", Gender::Male);
	EXPECT_EQ(SkillsOf(*critter), "a! b! tackle d e f");
	EXPECT_EQ(skills[2], "tackle");
	EXPECT_EQ(critter->uniqueId(), "id");
	EXPECT_EQ(critter->gender(), Gender::Male);
}

TEST_F(CharacterFactoryTest, CrittersOfTheFirstLessons) {
	const auto starter = factory.InstantiateStarterCharacter(1);
	EXPECT_EQ(starter->gender(), Gender::Male);
	EXPECT_EQ(starter->skills()[1]->skillId(), "fiery_impact");
	EXPECT_EQ(starter->skills()[5]->skillId(), "inferno_blast");

	world.roster.party[0] = world.Live("chicken");
	EXPECT_EQ(factory.CreateFTUECapturableCritter()->informationId(), "rat");
	// The factory looks at the first party member anew at each call and answers with another
	// species: a chicken meets a rat, a rat meets an axolotl.
	world.roster.party[0] = world.Live("rat");
	const auto captured = factory.CreateFTUECapturableCritter();
	EXPECT_EQ(captured->informationId(), "axolotl");
	EXPECT_EQ(captured->gender(), Gender::Female);
	EXPECT_EQ(captured->skills()[3]->skillId(), "cold_jet");
}

TEST_F(CharacterFactoryTest, RepairFillsAndCutsSlots) {
	std::vector<std::string> skills{"sneak", "bite", "tackle", "bite", "bite", "howl"};
	const auto rat = factory.InstantiateCharacterWithSkillsSet("rat", RewardSource::Store, skills, "id", Gender::Male);
	rat->SetLevel(13);
	rat->skills()[1]->SetSkillRank(7);
	// Drops the last two slots. At level 13 the redrawn fifth one is open and the sixth still
	// locked.
	rat->skills().resize(4);
	rat->SetGender(Gender::Undefined);
	rat->items() = {{EquipmentType::Boot, std::make_shared<CharacterEquipmentInstance>()}};
	Validate(rat);
	// Rank 7 is cut to 4, while the skill itself stays.
	EXPECT_EQ(rat->skills()[1]->skillRank(), 4);
	EXPECT_EQ(rat->skills()[1]->skillId(), "bite");
	EXPECT_EQ(rat->skills()[4]->state(), SkillInstanceState::Available) << "drawn anew below the critter's level";
	EXPECT_EQ(rat->skills()[5]->state(), SkillInstanceState::Locked);
	EXPECT_NE(rat->gender(), Gender::Undefined);
	// The map held nothing but the boot, so the weapon's slot was added, and ahead of it.
	EXPECT_EQ(rat->items().begin()->key, EquipmentType::Weapon);
	EXPECT_TRUE(rat->items().At(EquipmentType::Boot));

	// Adds two empty pointers past the sixth slot, which the repair has to cut off again.
	rat->skills().resize(8);
	Validate(rat);
	EXPECT_EQ(rat->skills().size(), 6u);
}

TEST_F(CharacterFactoryTest, RepairRedrawsWhatDoesNotFitItsSlot) {
	std::vector<std::string> skills{"sneak", "gone", "tackle", "bite", "howl", "howl"};
	const auto rat = factory.InstantiateCharacterWithSkillsSet("rat", RewardSource::Store, skills, "id", Gender::Male);
	// The rank goes with the slot: the skill drawn in place of the unknown one keeps the 3.
	rat->skills()[1]->SetSkillRank(3);
	// The id suits the role's slot, but pool and level do not; they come out as Role and 4.
	rat->skills()[2]->Relearn("tackle", SkillPool::Base, SkillInstanceState::Locked, 99); // of another pool
	Validate(rat);
	EXPECT_NE(rat->skills()[1]->skillId(), "gone");
	EXPECT_EQ(rat->skills()[1]->skillRank(), 3);
	EXPECT_EQ(rat->skills()[1]->state(), SkillInstanceState::Available);
	EXPECT_EQ(rat->skills()[2]->learnedFrom(), SkillPool::Role);
	EXPECT_EQ(rat->skills()[2]->unlockedLevel(), 4);
	EXPECT_EQ(rat->skills()[3]->skillId(), "bite");
	EXPECT_EQ(rat->skills()[5]->skillId(), "howl");

	// A species without pools keeps what it drew at random.
	const auto axolotl = factory.InstantiateCharacter("axolotl", RewardSource::Store);
	Validate(axolotl);
	EXPECT_EQ(axolotl->skills()[1]->learnedFrom(), SkillPool::Random);
	// An unchanged unique id shows that the second pass left the skill alone.
	const std::string uniqueId = axolotl->skills()[1]->uniqueId();
	GameLog log;
	Validate(axolotl);
	EXPECT_EQ(axolotl->skills()[1]->uniqueId(), uniqueId);
}

TEST_F(CharacterFactoryTest, CrittersOfUnknownSpeciesWait) {
	// The factory throws when asked for a dodo, so a rat is made and renamed.
	const auto dodo = world.Saved("rat");
	dodo->SetInformationId("dodo");
	dodo->SetGender(Gender::Undefined);
	// It has to be in the roster for the repair to move it. Afterwards it waits in unknown under
	// the same id, and its missing gender is not filled in.
	roster.Set(dodo->uniqueId(), dodo);
	Validate(dodo);
	EXPECT_TRUE(roster.empty());
	EXPECT_EQ(unknown.At(dodo->uniqueId()), dodo);
	EXPECT_EQ(dodo->gender(), Gender::Undefined);
}
