/*
 * Checks how tags such as <sv:raw> in a skill's text turn into styled, linked numbers and status
 * names. The fixture fills one fire skill with per-rank values, and Read runs a text through a
 * fresh reader with a stub caster. Because the skill is shared by the fixture, a test changes it
 * step by step and later reads see the earlier changes.
 */
#include "game/critters/ICharacterStatsProvider.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/SkillDescriptionTagReader.h"
#include "kit/TestFolder.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/platform/localization/Localization.h"

#include <gtest/gtest.h>

namespace {

class Caster : public ICharacterStatsProvider {
	// Attack is 250 and the other stats are 40, so a number scaled by the wrong stat stands out.
	float GetBattleStat(CharacterStat stat) const override { return stat == CharacterStat::Attack ? 250 : 40; }
	Traits traits() const override { return Traits::Neutral; }
};

} // namespace

class SkillDescriptionTest : public testing::Test {
protected:
	std::shared_ptr<CharacterSkillInformation> skill = std::make_shared<CharacterSkillInformation>();

	TestFolder folder;

	void SetUp() override {
		Catalogue::Open({Folders::Current().shipped});
		Localization::SetPreferredLanguageAsync("en").Forget();
		skill->traits = Traits::Fire;
		skill->getStatsFrom = StatsOrigin::Caster;
		skill->statsMask = CharacterStat::Attack;
		skill->baseValuePerRank = {100, 120};
		skill->temporaryStat = CharacterStat::CriticalChance;
		skill->temporaryStatValuePerRank = {10, 15};
		// With no chance at rank 0 the text simply says "Applies"; at rank 1 it opens with "50% of
		// the time".
		skill->statusProcChancePerRank = {0, 0.5f};
	}
	std::string Read(const std::string& text, std::uint8_t rank = 1) const {
		return SkillDescriptionTagReader(skill, rank, std::make_shared<Caster>()).ProcessTags(text);
	}
	// The number of a raw value of this size.
	std::string Number(float value) {
		// Replaces the per-rank list with a single entry, so the read must use rank 0, and later
		// reads in the test see the new list too.
		skill->baseValuePerRank = {value};
		const std::string text = Read("<sv:raw>", 0);
		// The 12 is the length of "<style=Fire>", so this works only while the skill has fire as
		// its single trait and is not a heal.
		const std::size_t begin = text.find("<style=Fire>") + 12;
		return text.substr(begin, text.find("</style>") - begin);
	}
};

TEST_F(SkillDescriptionTest, ValuesAndRules) {
	// Rank 1 has 120, and 120% of 250 attack is 300. The word after the full stop gets a capital,
	// and a tag with an upper-case SV is left as it stands.
	EXPECT_EQ(Read("Deals <sv:raw> damage (<sd:raw>). then <SV:raw>"),
		"Deals <link=sd:raw><style=Fire>300</style></link> damage (120% Attack). Then <SV:raw>");
	EXPECT_EQ(Read("<sv:status>"), "0");
	skill->traits = Traits::Fire | Traits::Water;
	EXPECT_EQ(Read("<sv:raw>", 0), "<link=sd:raw><style=Fire, Water>250</style></link>");
	skill->skillFlags = {CharacterSkillFlags::IsHeal};
	EXPECT_EQ(Read("<sv:raw>", 0), "<link=sd:raw><style=heal>250</style></link>");
}

TEST_F(SkillDescriptionTest, Statuses) {
	EXPECT_EQ(Read("<sv:stat>"),
		"50% of the time applies <style=criticalchance><link=sd:stat>15%</link> "
		"<link=criticalchance_description>critical chance</link></style>");
	skill->temporaryStat = CharacterStat::Stun;
	EXPECT_EQ(Read("<sv:stat>", 0), "Applies <style=stun><link=stun_description>stun</link></style>");
	skill->additionalTemporaryStat = CharacterStat::Invulnerability;
	skill->additionalTemporaryStatValuePerRank = {3};
	EXPECT_EQ(Read("<sv:extraStat>", 0),
		"And <style=invulnerability><link=sd:extrastat>3s</link> "
		"<link=invulnerability_description>invulnerability</link></style>");
	// A thousandth of the caster's attack is less than one, but health only has whole points.
	skill->temporaryStat = CharacterStat::HP;
	// 0.001 of 250 is 0.25, which is shown as 1.
	skill->temporaryStatValuePerRank = {0.001f};
	skill->getStatUsedToApplyTemporary = CharacterStat::Attack;
	EXPECT_TRUE(Read("<sv:stat>", 0).contains("<link=sd:stat>1</link>"));
	EXPECT_EQ(Read("<sd:extrastat>", 0), "3");
}

TEST_F(SkillDescriptionTest, PortugueseLinksAnAmountToItsStat) {
	// The language is shared by the whole process, so it must go back to English for the tests
	// that follow.
	const ScopeExit restore([] { Localization::SetPreferredLanguageAsync("en").Forget(); });
	Localization::SetPreferredLanguageAsync("pt-BR").Forget();
	skill->temporaryStat = CharacterStat::Shield;
	EXPECT_TRUE(Read("<sv:stat>", 0).contains("10</link> de <link=shield_description>escudo"));
	skill->temporaryStat = CharacterStat::Thorns;
	EXPECT_TRUE(Read("<sv:stat>", 0).contains("10</link> <link=thorns_description>espinhos"));
}

TEST_F(SkillDescriptionTest, Numbers) {
	skill->statsMask = CharacterStat::None;
	// Halves go to the even neighbour, 2.5 to 2 but 3.5 to 4, while 0.4 keeps its fraction.
	const std::pair<float, const char*> values[] = {{0.4f, "0.4"}, {2.5f, "2"}, {3.5f, "4"}, {1006, "1,006"}};
	for (const auto& [value, text] : values) EXPECT_EQ(Number(value), text);
	skill->baseValuePerRank = {12.6f, 7.25f};
	EXPECT_EQ(Read("<sd:raw>", 0), "13");
	EXPECT_EQ(Read("<sd:raw>", 1), "7.25");

	skill->statsMask = CharacterStat::Attack;
	skill->getStatsFrom = StatsOrigin::Enemies;
	// With no enemy stats to multiply, 150% is just 1.5, which rounds to 2.
	EXPECT_EQ(Number(150), "2") << "there is nobody to ask";
	skill->getStatsFrom = StatsOrigin::Target;
	// The target's stats are unknown here too, but the percentage is kept, and the stat's name is
	// left out between the two spaces.
	EXPECT_EQ(Number(150), "150%  (target)");
	EXPECT_EQ(Read("<sd:raw>", 0), "150% Attack (target)");
}
