#include "kit/CritterWorld.h"

#include <gtest/gtest.h>
#include <optional>

using enum CharacterStat;

class CharacterBattleStatsTest : public testing::Test {
protected:
	std::optional<CritterWorld> world;
	std::shared_ptr<NewCharacterHandler> critter;

	void Create(const char* skillStats = "{}") {
		critter = nullptr;
		world.emplace().skillStatData = FromJson<SkillStatRepository>(skillStats);
		const auto saved = world->Saved("rat");
		saved->skills().clear(); // some raise stats
		critter = world->factory().CreateCharacterHandlerFromInstance(saved);
	}
	void SetUp() override { Create(); }
};

TEST_F(CharacterBattleStatsTest, StatusesGiveAndTakeAQuarter) {
	critter->UpdateTemporaryStat(Attack, 20);
	critter->UpdateTemporaryStat(Strength, 5);
	critter->UpdateTemporaryStat(Sharpness, 5);
	critter->UpdateTemporaryStat(Vampirism, 5);
	EXPECT_EQ(critter->GetBattleStat(Attack), 150);
	EXPECT_EQ(critter->GetBattleStat(CriticalChance), 15.25f);
	EXPECT_EQ(critter->GetBattleStat(LifeSteal), 0.15f);
	critter->UpdateTemporaryStat(Weakness, 5);
	EXPECT_EQ(critter->GetBattleStat(Attack), 120);
}

TEST_F(CharacterBattleStatsTest, TemporaryStatsKeepTheirLimits) {
	Create(
		R"({"SkillStatsList": [{"Stat": "Stun", "MaxValue": "99"}, {"Stat": "Attack", "MinValue": "-50", "MaxValue": "0"}]})");
	const struct {
		const char* why;
		CharacterStat stat;
		float value;
		float result;
		std::int32_t maximum = CharacterBattleStats::NoMaximum;
		bool set = false;
	} cases[] = {
		{"a status lasts", Stun, 3, 3},
		{"the longer duration stays", Stun, 2, 3},
		{"and a longer one replaces it", Stun, 5, 5},
		{"time runs out", Stun, -1, 4},
		{"no longer than the table allows", Stun, 200, 99},
		{"without a row nothing is below zero", Burn, -10, 0},
		{"amounts add up", Burn, 10, 10},
		{"until the caller's limit", Burn, 10, 15, 15},
		{"or are set", Burn, 4, 4, CharacterBattleStats::NoMaximum, true},
		{"a maximum of 0 is none", Attack, 70, 70},
		{"the table allows less than nothing", Attack, -500, -50},
	};
	for (const auto& [why, stat, value, result, maximum, set] : cases) {
		critter->UpdateTemporaryStat(stat, value, maximum, CharacterBattleStats::NoMinimum, set);
		EXPECT_EQ(critter->GetTemporaryStat(stat), result) << why;
	}
}

TEST_F(CharacterBattleStatsTest, RandomBuffsFollowTheOdds) {
	Create(R"({"SkillStatsList": [{"Stat": "Haste", "RandomBuffOdds": "2", "DefaultValue": "6"},
		{"Stat": "Weakness", "RandomDebuffOdds": "1", "DefaultValue": "7"}]})");
	critter->UpdateTemporaryStat(RandomBuff, 1);
	EXPECT_EQ(critter->GetTemporaryStat(Haste), 6);
	EXPECT_EQ(critter->GetTemporaryStat(RandomBuff), -1);
	critter->UpdateTemporaryStat(RandomDebuff, 1);
	EXPECT_EQ(critter->GetTemporaryStat(Weakness), 7);

	Create();
	for (int i = 0; i < 50; ++i) {
		const CharacterStat buff = critter->GetRandomBuffStat();
		EXPECT_TRUE(IsBoolean(buff) && IsBuff(buff, 1)) << NameOf(buff);
	}
}

TEST_F(CharacterBattleStatsTest, CleansingEndsHarmfulStatuses) {
	Create(R"({"SkillStatsList": [{"Stat": "Strength", "MinValue": "-9"}]})");
	for (const CharacterStat stat : {Weakness, Slow, Haste, Burn}) critter->UpdateTemporaryStat(stat, 3);
	EXPECT_EQ(critter->GetDebuffCount(), 3);
	critter->CleanseTemporaryStatDebuffs();
	EXPECT_NE(critter->HasStatApplied(Weakness), critter->HasStatApplied(Slow));
	critter->CleanseTemporaryStatDebuffs(5);
	EXPECT_TRUE(critter->HasStatApplied(Haste) && critter->HasStatApplied(Burn));
	critter->UpdateTemporaryStat(Strength, -1);
	EXPECT_EQ(critter->GetDebuffCount(), 2);
}

TEST_F(CharacterBattleStatsTest, HealthFollowsItsStat) {
	critter->UpdateTemporaryStat(HP, 50);
	EXPECT_EQ(critter->maxHp().value(), 200);
	critter->currentHp().Set(75);
	critter->ResetTemporaryStats();
	EXPECT_EQ(critter->currentHp().value(), 75);
	EXPECT_EQ(critter->maxHp().value(), 150);
	critter->OffBattleHeal();
	EXPECT_EQ(critter->currentHp().value(), 105);
	critter->UpdateTemporaryStat(Berserk, 2);
	EXPECT_EQ(critter->BerserkDamageBonus(), 50);

	critter->UpdateTemporaryStat(HP, -150, CharacterBattleStats::NoMaximum, -150);
	EXPECT_EQ(critter->BerserkDamageBonus(), 0) << "of no health";
	critter->UpdateCurrentHp();
	EXPECT_EQ(critter->currentHp().value(), 0);
}

TEST_F(CharacterBattleStatsTest, FastCrittersWaitLess) {
	EXPECT_EQ(critter->CooldownMultiplier(), 0);
	critter->UpdateTemporaryStat(Speed, 50);
	EXPECT_NEAR(critter->CooldownMultiplier(), 0.316f, 0.001f);
	critter->UpdateTemporaryStat(Speed, -60, CharacterBattleStats::NoMaximum, -90);
	critter->UpdateTemporaryStat(Speed, -60, CharacterBattleStats::NoMaximum, -90);
	EXPECT_EQ(critter->CooldownMultiplier(), -0.5f);
}

TEST_F(CharacterBattleStatsTest, TraitsAddTheirEnhancements) {
	critter->UpdateTemporaryStat(FireEnhancement, 5);
	critter->UpdateTemporaryStat(AirEnhancement, 7);
	critter->UpdateTemporaryStat(DarkEnhancement, 100);
	EXPECT_EQ(critter->GetEnhancementStat(Traits::Fire | Traits::Air), 12);
	EXPECT_EQ(critter->GetEnhancementStat(Traits::Neutral), 0);
}
