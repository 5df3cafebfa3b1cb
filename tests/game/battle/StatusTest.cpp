#include "Duel.h"
#include "game/battle/feedback/SkillText.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/events/SkillPerformedEvent.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/scene/World.h"

using enum CharacterStat;
using Flag = CharacterSkillFlags;

namespace {

class StatusTest : public Duel {
protected:
	// The changes of the foe's health, as they come.
	std::vector<float> ChangesWithin(double seconds) {
		std::vector<float> changes;
		const Token binding = foe->characterHandler()->currentHp().Bind(
			[&, last = foe->currentHp()](float hp) mutable { changes.push_back(hp - std::exchange(last, hp)); });
		Wait(seconds);
		binding->Dispose();
		return changes;
	}

	// In one second.
	float CooldownProgress() {
		const float before = SkillOf(hero)->cooldownTimer;
		Wait(1);
		return before - SkillOf(hero)->cooldownTimer;
	}
};

} // namespace

TEST_F(StatusTest, StacksTakeEffectAndShrink) {
	Begin();
	foe->UpdateStat(Burn, 5);
	EXPECT_EQ(ChangesWithin(4), (std::vector<float>{-5, -3, -2, -1}));
	EXPECT_FALSE(foe->Has(Burn));

	foe->UpdateStat(Shield, 100);
	foe->UpdateStat(Poison, 3);
	EXPECT_EQ(ChangesWithin(4), (std::vector<float>{-3, -2, -1}));
	foe->UpdateStat(Regeneration, 2.5f);
	EXPECT_EQ(ChangesWithin(4), (std::vector<float>{2, 1}));
}

TEST_F(StatusTest, DoomStrikesOnceAtTen) {
	Begin();
	foe->UpdateStat(Doom, 9);
	EXPECT_TRUE(ChangesWithin(1).empty());
	foe->UpdateStat(Doom, 1);
	EXPECT_EQ(ChangesWithin(2), std::vector<float>{-80});
}

TEST_F(StatusTest, CooldownsFollowStatusesAndTheGameSpeed) {
	Begin();
	EXPECT_NEAR(CooldownProgress(), 1, 0.01);
	hero->UpdateStat(Slow, 2.5f);
	EXPECT_NEAR(CooldownProgress(), 0.5, 0.01);
	hero->UpdateStat(Haste, 2.5f);
	EXPECT_NEAR(CooldownProgress(), 1, 0.01);
	hero->UpdateStat(Stun, 1.5f);
	EXPECT_EQ(CooldownProgress(), 0);
	Wait(1);
	hero->UpdateStat(Charge, 2);
	GameplaySimulator::SetSpeed(2);
	EXPECT_NEAR(CooldownProgress(), 4, 0.01);
}

TEST_F(StatusTest, EnemiesResistAndAlliesDoNot) {
	blow.temporaryStat = Weakness;
	blow.baseValuePerRank = {0};
	Begin();
	for (const auto& fighter : {hero, foe}) SetStat(*fighter, Resistance, 1000);
	for (int hit = 0; hit < 30; ++hit) Hit(hero, foe);
	EXPECT_GT(World::Current().FindAll<SkillText>().size(), 25u);
	Hit(hero, hero);
	EXPECT_EQ(Temporary(hero, Weakness), 4);
}

TEST_F(StatusTest, ACleansedStatusLosesItsEffect) {
	Begin();
	const auto wornEffects = [&] { return foe->positionVfxParent->FindAllInChildren<ParticleSystem>().size(); };
	const std::size_t plain = wornEffects();
	foe->UpdateStat(Stun, 100);
	Wait(0.2);
	EXPECT_GT(wornEffects(), plain);
	foe->UpdateStat(Cleanse, 1);
	Wait(0.6);
	EXPECT_FALSE(foe->Has(Stun));
	EXPECT_EQ(wornEffects(), plain);
}

TEST_F(StatusTest, OnlyEnemiesEnrage) {
	Begin();
	Wait(36.5);
	EXPECT_EQ(Temporary(foe, Enrage), 2);
	EXPECT_FALSE(hero->Has(Enrage));
}

TEST_F(StatusTest, AHealthThresholdFiresOncePerBattle) {
	DefinePassive("second_wind", Flag::TriggerOn50Hp, TargetType::Self, 300).skillFlags.push_back(Flag::IsHeal);
	Begin({"blow"}, {"blow", "second_wind"});
	SetHp(*foe, 550);
	EXPECT_EQ(Hit(hero, foe), 100 - 300);
	SetHp(*foe, 550);
	EXPECT_EQ(Hit(hero, foe), 100);
}

TEST_F(StatusTest, TwoPartingBlowsDoNotAnswerEachOtherForEver) {
	DefinePassive("parting_blow", Flag::TriggerOnFatalBlow, TargetType::TriggerTarget, 5000);
	Begin({"blow", "parting_blow"}, {"blow", "parting_blow"});
	SetHp(*foe, 1);
	Hit(hero, foe);
	EXPECT_TRUE(hero->dead() || foe->dead());
}

TEST_F(StatusTest, TheTeamHearsOfSkillsAndDefeats) {
	DefinePassive("cheer", Flag::TriggerOnAllyUsedSkill, TargetType::DefaultEnemy, 1);
	DefinePassive("revenge", Flag::TriggerOnAllyDefeated, TargetType::DefaultEnemy, 1);
	const Critter fighter = MakeCritter("fox", {"blow"}), fan = MakeCritter("pig", {"blow", "cheer", "revenge"});
	Fight({fighter, fan}, {MakeCritter("goat")});
	std::vector<std::string> performed;
	const Token binding = SkillPerformedEvent::Bind([&](const SkillPerformed& event) {
		performed.push_back(event.skill->skillId() + std::to_string(event.args.partyIndex));
	});
	hero = &FighterOf(fighter);
	hero->UseSkill(SkillOf(hero), {}, true);
	hero->Die();
	EXPECT_EQ(performed, (std::vector<std::string>{"blow0", "cheer1", "revenge1"}));
	binding->Dispose();
}
