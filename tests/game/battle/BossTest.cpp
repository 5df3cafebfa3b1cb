#include "BattleFixture.h"
#include "game/battle/bosses/BossDebuffWalk.h"
#include "game/battle/bosses/BossIceCavesWalk.h"
#include "game/events/BossBattleEvents.h"
#include "game/events/SkillPerformedEvent.h"

namespace {

class BossTest : public BattleFixture {
protected:
	// Against somebody who neither fights back nor falls.
	template<class Boss>
	Boss& Meet(const std::string& id, Team helpers = {}) {
		const Critter boss = MakeEnemy(id, 30, true);
		helpers.push_back(boss);
		Fight({witness}, helpers, "frost_caves", id);
		FighterOf(witness).isImmortal = true;
		return dynamic_cast<Boss&>(FighterOf(boss));
	}

	static void Hurt(CharacterWalk& fighter, float share) {
		fighter.ChangeHealth(
			CutToWhole(share * fighter.BattleStat(CharacterStat::HP)), nullptr, nullptr, DamageType::Poison, false);
	}

	Critter witness = MakeCritter("fox", {}, 50);
};

} // namespace

TEST_F(BossTest, EachDebuffBreaksAPlateAndItsRegeneration) {
	int shownPlates = 0;
	Disposables bindings;
	bindings.Add(
		BossBattleEvents::onBossArmorPointsSetup.Bind([&](const BossArmor& armor) { shownPlates = armor.points; }));
	bindings.Add(BossBattleEvents::onBossArmorPointRemoved.Bind([&](int points) { shownPlates -= points; }));
	auto& boss = Meet<BossDebuffWalk>("den_iron");
	const float whole = boss.BattleStat(CharacterStat::HP);
	const auto healedInASecond = [&] {
		boss.characterHandler()->currentHp().Set(1);
		Wait(1.04);
		return (boss.currentHp() - 1) / whole;
	};
	Wait(0.5);
	EXPECT_NEAR(healedInASecond(), 0.125, 0.002);
	boss.UpdateStat(CharacterStat::Strength, 1);
	for (int debuff = 0; debuff < 4; ++debuff) boss.UpdateStat(CharacterStat::Weakness, 0.1f);
	EXPECT_EQ(shownPlates, 6);
	EXPECT_NEAR(healedInASecond(), 0.075, 0.002);
	for (int debuff = 0; debuff < 8; ++debuff) boss.UpdateStat(CharacterStat::Weakness, 0.1f);
	EXPECT_EQ(shownPlates, 0);
	EXPECT_EQ(healedInASecond(), 0);
	bindings.Dispose();
}

TEST_F(BossTest, AChargeEndsInAGreatBlowUnlessItIsInterrupted) {
	auto& boss = Meet<BossIceCavesWalk>("den_frost");
	std::vector<std::string> performed;
	const Token binding = SkillPerformedEvent::Bind(
		[&](const SkillPerformed& event) { performed.push_back(event.skill->skillId()); });
	const auto greatBlows = [&] { return std::ranges::count(performed, "db_ice_caves_end_charging"); };
	Wait(5);
	EXPECT_FALSE(boss.isCharging());
	EXPECT_GT(boss.BattleStat(CharacterStat::StunResistance), 900);
	Wait(0.2);
	ASSERT_TRUE(boss.isCharging());
	Hurt(boss, 0.15f);
	Wait(4);
	EXPECT_EQ(greatBlows(), 1);

	ASSERT_TRUE(PlayUntil([&] { return boss.isCharging(); }, 5.2));
	Hurt(boss, 0.25f);
	Wait(0.1);
	EXPECT_TRUE(boss.Has(CharacterStat::Stun));
	Wait(4);
	EXPECT_EQ(greatBlows(), 1);
	binding->Dispose();
}

TEST_F(BossTest, ABossCallsItsFallenHelpersBack) {
	const Critter helper = MakeEnemy("wild_moth", 5);
	auto& boss = Meet<BossMushroomWalk>("den_mushroom", {helper});
	Hurt(FighterOf(helper), 2);
	Wait(2);
	ASSERT_TRUE(PlayUntil([&] { return helper->currentHp().value() > 0; }, 15));
	Wait(0.2);
	EXPECT_EQ(FighterOf(helper).targetEnemy(), &FighterOf(witness));
	EXPECT_EQ(helper->currentHp().value(), helper->maxHp().value());

	boss.SetIgnoreDef(0.5f);
	EXPECT_EQ(boss.CalculateDamageMitigation(100, 3000), 47);
}
