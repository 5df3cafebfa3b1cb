/*
 * Checks that a skill record can be built from loosely typed sheet cells and survives being
 * written and read again, and that a status maps to its trigger flag.
 */
#include "game/critters/CharacterInformation.h"
#include "game/skills/CharacterSkillInformation.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(CharacterSkillInformation, IsReadFromSheetCells) {
	const auto skill = FromJson<CharacterSkillInformation>(
		R"({"Id": "s1", "Enabled": "yes", "SkillFlags": "IsHeal, ishot, IsBuff",
		"Traits": "Fire, water", "Target": "NearestEnemy", "CooldownPerRank": ["1.6", 1.5], "PositionalTargets": "-1,0,1",
		"ExecutionCount": "2", "StatsMask": "Attack", "HitVFXOffset": "0 1 0.5"})");
	EXPECT_TRUE(skill.enabled && skill.isHeal() && skill.isBuff() && !skill.isPassive());
	EXPECT_EQ(skill.traits, Traits::Fire | Traits::Water);
	EXPECT_EQ(skill.target, TargetType::NearestEnemy);
	// One cooldown is text and the other a number; both are accepted in the same list.
	EXPECT_EQ(skill.cooldownPerRank, (Array<float>{1.6f, 1.5f}));
	// The offsets -1, 0 and 1 come out as 3, 4 and 5, so they are counted from position 4.
	EXPECT_EQ(skill.GetTargetPositions(), (std::vector{3, 4, 5}));
	EXPECT_EQ(skill.blastRadius, 1);
	EXPECT_EQ(skill.Name(), "skill_s1_name");
	EXPECT_TRUE(Equals(FromJson<CharacterSkillInformation>(ToJson(skill)), skill));
}

TEST(CharacterSkillInformation, TriggersOfAStatus) {
	// The last argument chooses between receiving and applying. A stat without a trigger, such as
	// Attack, gives None.
	EXPECT_EQ(GetTriggerFromStat(CharacterStat::Burn, true, false), CharacterSkillFlags::TriggerOnReceiveBurn);
	EXPECT_EQ(GetTriggerFromStat(CharacterStat::Doom, true, true), CharacterSkillFlags::TriggerOnApplyDoom);
	EXPECT_EQ(GetTriggerFromStat(CharacterStat::Attack, true, true), CharacterSkillFlags::None);
}
