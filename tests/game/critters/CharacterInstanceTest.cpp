/*
 * Checks the saved critter: its JSON text, how experience turns into levels and levels into open
 * skills, and how its skills are ordered. The critters are built straight from a species that has
 * only an id, without a factory. Experience curves come from short JSON texts, and the Economy
 * made from them is passed to AddXp at each call.
 */
#include "kit/CritterWorld.h"

#include <gtest/gtest.h>

namespace {

std::shared_ptr<CharacterSkillInstance> Skill(
	const char* id, std::uint8_t unlockedLevel, SkillPool learnedFrom = SkillPool::Base) {
	return std::make_shared<CharacterSkillInstance>(id, unlockedLevel, SkillInstanceState::Locked, 0, learnedFrom);
}

CharacterInstance NewCritter(CharacterInstance::Skills skills = {}) {
	CharacterInformation species;
	species.id = "rat";
	return {species, RewardSource::Undefined, std::move(skills)};
}

std::int32_t OpenSkills(const CharacterInstance& critter) {
	return static_cast<std::int32_t>(
		std::ranges::count_if(critter.skills(), [](const auto& skill) { return skill->IsUnlocked(); }));
}

} // namespace

// Saves of every build must open in every other, so this text never changes.
TEST(CharacterInstance, StandsInJsonAsEverBefore) {
	// The empty entry is dropped on construction, so the skill is found at index 0 and the text
	// lists just one.
	CharacterInstance critter = NewCritter({nullptr, Skill("bite", 4)});
	critter.SetUniqueId("c");
	critter.SetGender(Gender::Female);
	critter.SetNew(false);
	CharacterSkillInstance& skill = *critter.skills().at(0);
	// The skill's unique id is not set here and has to be spliced in. Level, experience and skill
	// rank, all zero, do not appear, while empty equipment slots do.
	const std::string text = R"({"UniqueId":"c","InformationId":"rat","Gender":2,"Skills":[{"UniqueId":")" +
		skill.uniqueId() +
		R"(","SkillId":"bite","UnlockedLevel":4,"State":2,"LearnedFrom":1}],"Items":)"
		R"({"Weapon":null,"HeadWear":null,"Accessory":null,"Collar":null,"Armor":null,"Boot":null}})";
	EXPECT_EQ(ToJson(critter), text);
	EXPECT_EQ(ToJson(FromJson<CharacterInstance>(text)), text);

	// Taken before the change, so a skill shared with the original would show up as open in the
	// copy's text.
	const CharacterInstance copy = critter;
	skill.Activate();
	EXPECT_EQ(ToJson(copy), text) << "copies share nothing";
}

TEST(CharacterInstance, LevelsOpenSkills) {
	EconomyRepository data = FromJson<EconomyRepository>(
		R"({"XpCurvesByRank": [{"XPRequiredToLevelUpByLevel": [10, 20, 30, 40]}, {"XPRequiredToLevelUpByLevel": [0]}]})");
	data.Prepare();
	const Economy economy(data);
	CharacterInstance critter = NewCritter({Skill("a", 1), Skill("b", 3), Skill("c", 4)});
	// 65 pays 10, 20 and 30 for three levels and leaves 5. Of the skills for levels 1, 3 and 4,
	// two are then open.
	EXPECT_TRUE(critter.AddXp(65, economy));
	EXPECT_EQ(critter.level(), 3);
	EXPECT_EQ(critter.xp(), 5);
	EXPECT_EQ(OpenSkills(critter), 2);

	// With level 3 as the limit, experience stops one short of the 40 that the next level costs.
	EXPECT_FALSE(critter.AddXp(1000, economy, 3)) << "it may not take the next level";
	EXPECT_EQ(critter.xp(), 39);
	critter.SetLevel(4);
	EXPECT_EQ(OpenSkills(critter), 3);

	critter.UpgradeRank();
	EXPECT_EQ(critter.xp(), 0);
	EXPECT_FALSE(critter.AddXp(7, economy)) << "a level that costs nothing must not be taken for ever";
}

// However much there is, which may come from a damaged save, it is counted at once.
TEST(CharacterInstance, TheLastLevelTakesAnyExperience) {
	// Levels 0 to 8 cost 1 each, which leaves INT64_MAX - 9 at level 9, far too much to take off 2
	// at a time.
	const auto data = FromJson<EconomyRepository>(
		R"({"XpCurvesByRank": [{"XPRequiredToLevelUpByLevel": [1, 1, 1, 1, 1, 1, 1, 1, 1, 2]}]})");
	CharacterInstance critter = NewCritter();
	EXPECT_TRUE(critter.AddXp(INT64_MAX, Economy(data)));
	EXPECT_EQ(critter.level(), 9);
	EXPECT_EQ(critter.xp(), 0);
}

TEST(CharacterSkillInstance, OrdersByOriginThenLevelThenId) {
	// Each pair of neighbours differs in the key that decides: Base comes before Second despite
	// its level 9, then level 1 before 2, then a before c.
	const auto first = Skill("z", 9, SkillPool::Base), second = Skill("b", 1, SkillPool::Second),
			   third = Skill("a", 2, SkillPool::Second), fourth = Skill("c", 2, SkillPool::Second);
	const CharacterSkillInstanceOrderComparer isBefore;
	EXPECT_TRUE(isBefore(*first, *second) && isBefore(*second, *third) && isBefore(*third, *fourth));
	// Nothing may stand before itself, which the standard sorts and ordered containers require.
	EXPECT_FALSE(isBefore(*fourth, *third) || isBefore(*third, *third));
}
