/*
 * Checks how the numbers of a critter come about, from a single stat up to the whole. An
 * aggregator sums flat parts and multiplies them, the growth table gives values by rank and level,
 * and the power score weighs finished stats and open skills. The last tests join these steps: they
 * change the equipment, skills or level of a saved rat and read the stats from a handler built on
 * it.
 */
#include "game/critters/BaseCharacterStatsProvider.h"
#include "game/equipment/EquipmentHandler.h"
#include "kit/CritterWorld.h"

#include <gtest/gtest.h>

using enum CharacterStat;

TEST(StatsAggregator, AddsThenMultipliesThenRoundsUp) {
	StatsAggregator stat;
	stat.UpdateCharacter(100);
	stat.AddFlatModifier("hat", 3);
	// A second modifier under the same name replaces the first, so the flat sum becomes 100 + 10 +
	// 5.5 = 115.5, which shows as 116 without the bonus.
	stat.AddFlatModifier("hat", 10);
	stat.AddFlatModifier("boots", 5.5f);
	stat.StartCalculatingBonus();
	// With true the number is a percentage, with false a factor: 115.5 * 1.2 = 138.6 gives 139,
	// and later 115.5 * 1.5 = 173.25 gives 174. Rounding comes last, as 116 * 1.2 would give 140.
	stat.AddMultiplier("set", 20, true);
	EXPECT_EQ(stat.value(), 139);
	EXPECT_EQ(stat.valueWithoutBonus(), 116);
	stat.AddMultiplier("set", 1.5f, false);
	EXPECT_EQ(stat.value(), 174);
	stat.RemoveMultiplier("set");
	stat.RemoveFlatModifier("boots");
	EXPECT_EQ(stat.value(), 110);
}

TEST(StatsMultiplierHandler, HealthAttackAndDefenseGrow) {
	const StatsMultiplierHandler handler(FromJson<StatsMultiplierDictionary>(
		R"({"statsMultiplierData": [{"rank": 0, "coefA": 20, "coefB": 10, "coefC": 0.9}]})"));
	auto species = std::make_shared<CharacterInformation>();
	const struct {
		CharacterStat stat;
		std::uint8_t level;
		std::int32_t value;
	} cases[] = {{Attack, 0, 61}, {Attack, 9, 129}, {Defense, 9, 162}, {HP, 9, 2903}, {Speed, 9, 55}, {Shield, 9, 0}};
	for (const auto& [stat, level, value] : cases) {
		EXPECT_EQ(handler.GetValueFor(stat, *species, 0, level), value) << NameOf(stat) << " " << int(level);
	}
	EXPECT_EQ(handler.GetValueFor(Attack, *species, 7, 9), 60) << "a rank without growth";

	// Here the level comes before the rank, the reverse of GetValueFor. Both are integers, so a
	// swap would compile.
	const auto provider = BaseCharacterStatsProvider::Create(species, handler, 9, 0);
	EXPECT_EQ(provider->GetBattleStat(Attack), 129);
	EXPECT_EQ(provider->GetBattleStat(Shield), 0);
}

TEST(NewPowerCalculator, WeighsTheMainStats) {
	CharacterStats stats;
	Prepare(stats);
	const std::pair<CharacterStat, std::int32_t> values[] = {{Attack, 100}, {Defense, 80}, {HP, 1000},
		{CriticalChance, 15}, {CriticalDamage, 50}, {Accuracy, 10}, {Resistance, 30}, {Speed, 55}};
	for (const auto& [stat, value] : values) stats.At(stat).UpdateCharacter(value);
	NewPowerCalculator calculator;
	EXPECT_FLOAT_EQ(calculator.WithStats(stats).GetPower(), 1120);

	CritterWorld world;
	const auto skill = [&world](const char* id, SkillInstanceState state) {
		return Make<NewSkillHandler>(
			std::make_shared<CharacterSkillInstance>(id, 0, state, 0, SkillPool::Base), world.skills);
	};
	// Called only for its effect on the world, before skill handlers are built from the world's
	// data.
	world.factory();
	const auto rare = skill("howl", SkillInstanceState::Available);
	// Each open rare skill multiplies the power by 1.12, even the same one given twice. The empty
	// entry and the locked skill change nothing.
	calculator.WithSkills({rare, nullptr, rare, skill("howl", SkillInstanceState::Locked)});
	EXPECT_FLOAT_EQ(calculator.WithStats(stats).GetPower(), 1120 * 1.12f * 1.12f);
}

class NewStatsHelperTest : public testing::Test {
protected:
	CritterWorld world;
	std::shared_ptr<CharacterInstance> saved;

	void SetUp() override {
		world.itemBalance = FromJson<CharacterItemBalanceRepository>(R"({"CharacterItemBalanceList": [
			{"Effect": "FlatAttack", "mainStats": [30]}, {"Effect": "AttackPercentage", "subStats": [50]}]})");
		saved = world.Saved("rat");
	}

	// A piece whose first small effect is 50 percent of attack, the others locked.
	void Wear(EquipmentType slot) {
		auto piece = std::make_shared<CharacterEquipmentInstance>(
			EquipmentSet::SetEffect::AttackPercentage, 0, Rarity::Common, slot, RewardSource::Undefined);
		piece->SetMainEffect(CharacterItemEffect::FlatAttack);
		piece->SetSecondaryEffect(0, CharacterItemEffect::AttackPercentage);
		saved->items().Set(slot, piece);
	}
	// Builds a new handler for each reading, so changes to the saved critter are seen without a
	// recalculation.
	std::int32_t Value(CharacterStat stat) {
		return world.factory().CreateCharacterHandlerFromInstance(saved)->GetCharacterOriginalStat(stat);
	}
};

TEST_F(NewStatsHelperTest, ItemsAddAndSetsMultiply) {
	// The base is 100 and each piece adds 30: 130, then 160 * 1.1 = 176, 190 * 1.1 = 209 and 220 *
	// 1.2 = 264.
	const std::int32_t attacks[] = {130, 176, 209, 264}; // from two pieces on times 1.1, from four on 1.2
	const EquipmentType slots[] = {
		EquipmentType::Weapon, EquipmentType::Boot, EquipmentType::Armor, EquipmentType::Collar};
	for (std::size_t i = 0; i < std::size(slots); ++i) {
		Wear(slots[i]);
		EXPECT_EQ(Value(Attack), attacks[i]) << i + 1 << " pieces";
	}
	// Opens the weapon's percentage alone. It applies to the whole flat sum and not just to the
	// base: 220 * 1.5 = 330, which the set then multiplies.
	saved->items().At(EquipmentType::Weapon)->effects()[0].SetUnlocked(true);
	EXPECT_EQ(Value(Attack), 397) << "in single precision 330 times 1.2 is a little more than 396";
}

TEST_F(NewStatsHelperTest, OnlyBoughtSkillsCount) {
	saved->skills() = {
		std::make_shared<CharacterSkillInstance>("bite", 0, SkillInstanceState::Available, 2, SkillPool::Base),
		std::make_shared<CharacterSkillInstance>(
			"howl", 0, SkillInstanceState::AvailableForPurchase, 0, SkillPool::Base)};
	EXPECT_EQ(Value(Speed), 105);
	EXPECT_EQ(Value(HP), 150);
	// Once open, howl raises health by a tenth, from 150 to 165; while it waited to be bought it
	// gave nothing.
	saved->skills()[1]->Activate();
	EXPECT_EQ(Value(HP), 165);
}

TEST_F(NewStatsHelperTest, TellsWhetherAnythingChanged) {
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	int changes = 0;
	critter->onStatsChanged().Bind([&changes] { ++changes; });
	// Nothing has changed yet, so listeners must not be called. The new level below calls them
	// once, not once for each stat that moves.
	critter->RecalculateStats();
	EXPECT_EQ(changes, 0);
	saved->SetLevel(1);
	critter->RecalculateStats();
	EXPECT_EQ(changes, 1);
}
