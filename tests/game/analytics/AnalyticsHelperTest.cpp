/*
 * Checks the comma-separated texts that describe a party member's stats, skills and items for
 * analytics. A rat with one locked skill and one boot is built by hand, so that each field can be
 * predicted. The helper keeps its item text between calls, so the order of the last two checks
 * matters.
 */
#include "game/analytics/AnalyticsHelper.h"

#include "kit/CritterWorld.h"
#include "kit/RecordingLog.h"
#include "velmora/engine/Engine.h"

#include <gtest/gtest.h>

TEST(AnalyticsHelper, WritesValuesWithCommas) {
	RecordingLog console;
	Engine engine;
	CritterWorld world;
	world.itemBalance = FromJson<CharacterItemBalanceRepository>(
		R"({"CharacterItemBalanceList": [{"Effect": "FlatAttack", "mainStats": [30]}]})");
	const auto saved = world.Saved("rat", 0, 2);
	saved->skills() = {
		std::make_shared<CharacterSkillInstance>("bite", 0, SkillInstanceState::Locked, 2, SkillPool::Base)};
	const auto piece = std::make_shared<CharacterEquipmentInstance>(
		EquipmentSet::SetEffect::AttackPercentage, 0, Rarity::Common, EquipmentType::Boot, RewardSource::Undefined);
	piece->SetMainEffect(CharacterItemEffect::FlatAttack);
	// Locked effects are reported as zeros, which leaves the main effect's 30 as the only value.
	for (auto& effect : piece->effects()) effect.SetUnlocked(false);
	saved->items().Set(EquipmentType::Boot, piece);
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	world.roster.party = {critter, world.Live("chicken")};
	const EquipmentBalanceManager balance(world.itemBalance);
	AnalyticsHelper helper(world.roster, balance);

	EXPECT_EQ(
		helper.GetCritterAnalyticsStats(0), ToText(critter->powerScore().value()) + ",2,0,150,130,80,100,10,30,15,50");
	// Five pairs of id and level; a locked skill is listed too.
	EXPECT_EQ(helper.GetCritterAnalyticsSkills(0), "bite,2,null,null,null,null,null,null,null,null");
	// A piece takes 15 fields, and the 75 further commas stand for five empty pieces of 15.
	const std::string items = "AttackPercentage,0,0,Common,30,0,0,0,0,0,0,0,0,0,0" + std::string(75, ',');
	EXPECT_EQ(helper.GetCritterItems(0), items);
	EXPECT_EQ(helper.GetCritterItems(1), items) << "what an earlier call wrote stays";
}
