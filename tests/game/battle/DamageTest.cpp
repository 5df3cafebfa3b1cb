#include "Duel.h"
#include "game/battle/feedback/DamageText.h"
#include "game/battle/fighters/BattleFormulas.h"
#include "game/critters/AffinitySystemManager.h"
#include "game/data/Economy.h"
#include "game/skills/SkillStatManager.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/text/Label.h"

using enum CharacterStat;

namespace {

using DamageTest = Duel;

std::vector<std::string> NumbersOver(const CharacterWalk& fighter) {
	std::vector<std::string> texts;
	for (const DamageText* text : fighter.object().FindAllInChildren<DamageText>())
		texts.push_back(text->label->text());
	return texts;
}

} // namespace

TEST_F(DamageTest, AHitOfAHundredByWhatBothSidesBring) {
	struct Case {
		CharacterStat attackerStat;
		float attackerValue;
		CharacterStat targetStat;
		float targetValue;
		float lost;
	};
	const Case cases[] = {{None, 0, None, 0, 100}, {None, 0, Defense, 1500, 47}, {CriticalChance, 100, None, 0, 150},
		{ForcefulStrike, 1, None, 0, 150}, {Blind, 100, None, 0, 0}, {Enrage, 2, None, 0, 130},
		{None, 0, Invulnerability, 1, 0}, {None, 0, Sleep, 3, 121}, {None, 0, Shield, 30, 70},
		{None, 0, Shield, 300, 0}, {ShieldBreak, 20, Shield, 30, 90}, {Berserk, 1, None, 0, 150}};
	Begin();
	for (const Case& each : cases) {
		for (const auto& fighter : {hero, foe}) {
			fighter->ResetTemporaryStats();
			Level(*fighter);
		}
		hero->characterHandler()->UpdateTemporaryStat(
			each.attackerStat, each.attackerValue + (each.attackerStat == CriticalChance ? 100 : 0), 1000, -1000);
		if (each.targetStat != None) SetStat(*foe, each.targetStat, each.targetValue);
		EXPECT_NEAR(Hit(hero, foe), each.lost, each.targetStat == Sleep ? 1 : 0)
			<< NameOf(each.attackerStat) << " on " << NameOf(each.targetStat);
		EXPECT_FALSE(foe->Has(Sleep) || hero->Has(ForcefulStrike));
	}
}

TEST_F(DamageTest, LessonsBendTheRules) {
	Begin();
	hero->bigDamage = true;
	EXPECT_EQ(Hit(hero, foe), 500);
	foe->isImmortal = true;
	EXPECT_EQ(Hit(hero, foe), 16);

	// Without critical hits the roll is still made.
	const RandomState before = Random::state();
	Hit(foe, hero);
	const RandomState after = Random::state();
	Wait(1);
	Random::SetState(before);
	foe->noCrits = true;
	Hit(foe, hero);
	EXPECT_EQ(Random::state(), after);
}

TEST_F(DamageTest, AnEnemysMultiplierRoundsHalvesToEven) {
	blow.enemyDamageMultiplier = 1.5f;
	Begin();
	for (const auto& [dealt, lost] : {std::pair(5, 8), {3, 4}}) {
		SetHp(*hero, 1000);
		hero->ChangeHealth(dealt, &blow, foe.get(), DamageType::Skill, false);
		EXPECT_EQ(hero->currentHp(), 1000 - lost);
	}
	EXPECT_EQ(Hit(hero, foe), 100);
}

TEST_F(DamageTest, TraitsAreStrongAndWeak) {
	const auto multiplier = [&](Traits skill, Traits target) {
		return BattleFormulas::AffinityMultiplier(skill, target, Get<IAffinityProvider>(), Get<Economy>());
	};
	EXPECT_GT(multiplier(Traits::Fire, Traits::Grass), 1);
	EXPECT_LT(multiplier(Traits::Fire, Traits::Water), 1);
	EXPECT_EQ(multiplier(Traits::Fire, Traits::Grass | Traits::Water), 1);
	EXPECT_EQ(multiplier(Traits::Neutral, Traits::Grass), 1);
}

TEST_F(DamageTest, ReactionsOfBothSides) {
	Begin();
	SetHp(*hero, 500);
	hero->UpdateStat(LifeSteal, 50);
	hero->UpdateStat(Destruction, 10);
	foe->UpdateStat(Thorns, 20);
	foe->UpdateStat(CounterAttack, 100);
	Hit(hero, foe);
	EXPECT_EQ(hero->currentHp(), 500 - 20 + 50);
	EXPECT_EQ(Temporary(foe, Thorns), 16);
	EXPECT_EQ(foe->characterHandler()->maxHp().value(), 990);
	EXPECT_FLOAT_EQ(SkillOf(foe)->cooldownTimer, 0.1f);
}

TEST_F(DamageTest, WhomThornsFellStaysDown) {
	Begin();
	SetHp(*hero, 10);
	foe->UpdateStat(Thorns, 20);
	Hit(hero, foe);
	hero->Heal(500, nullptr, false);
	EXPECT_TRUE(hero->dead());
	EXPECT_EQ(hero->currentHp(), 0);
}

TEST_F(DamageTest, LastWillHealsAfterTheFatalBlow) {
	Begin();
	SetHp(*foe, 50);
	foe->UpdateStat(LastWill, 5);
	Hit(hero, foe);
	EXPECT_EQ(foe->currentHp(), 250);
	EXPECT_FALSE(foe->dead() || foe->Has(LastWill));
}

TEST_F(DamageTest, AnyBonusOnHealsMoreThanDoublesThem) {
	blow.skillFlags.push_back(CharacterSkillFlags::IsHeal);
	Begin();
	EXPECT_EQ(Hit(hero, hero), 0);
	EXPECT_TRUE(NumbersOver(*hero).empty());
	SetHp(*hero, 100);
	EXPECT_EQ(Hit(hero, hero), -100);
	hero->UpdateStat(Heal, 50);
	EXPECT_EQ(Hit(hero, hero), -250);
	EXPECT_EQ(NumbersOver(*hero), (std::vector<std::string>{"+100", "+250"}));
}

TEST_F(DamageTest, HitsInQuickSuccessionShareOneNumber) {
	Begin();
	Hit(hero, foe);
	Wait(0.3);
	hero->UpdateStat(ForcefulStrike, 1);
	Hit(hero, foe);
	Wait(0.6);
	Hit(hero, foe);
	EXPECT_EQ(NumbersOver(*foe), (std::vector<std::string>{"<i>250!!!</i>", "100"}));
	Wait(1.7);
	EXPECT_TRUE(NumbersOver(*foe).empty());
}

TEST(BattleFormulas, ResistChanceAtItsLandmarks) {
	EXPECT_NEAR(BattleFormulas::ResistChance(100, 100), 0.075, 0.001);
	EXPECT_NEAR(BattleFormulas::ResistChance(70, 100), 0.3, 1e-6);
	EXPECT_NEAR(BattleFormulas::ResistChance(0, 100), 0.885, 0.001);
	EXPECT_LT(BattleFormulas::ResistChance(0, 1e6), 0.967);
}
