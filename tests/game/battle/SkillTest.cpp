#include "Duel.h"
#include "game/battle/effects/SetLaserDistance.h"
#include "game/battle/effects/VatAnimator.h"
#include "game/battle/effects/VatMesh.h"
#include "game/battle/skills/AreaOfEffect.h"
#include "game/battle/skills/Projectile.h"
#include "game/battle/skills/SkillTargets.h"
#include "game/events/SoundEvents.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/scene/World.h"

namespace {

class SkillTest : public Duel {
protected:
	// Gives the health that the foe loses.
	float Use(double seconds) {
		const float before = foe->currentHp();
		hero->UseSkill(SkillOf(hero), {}, true);
		Wait(seconds);
		return before - foe->currentHp();
	}

	void Throw(float speed) {
		blow.projectileSpeed = speed;
		blow.projectilePrefab = AssetKey("ProjectileFire");
	}

	static void Put(const Ref<CharacterWalk>& fighter, float x) {
		fighter->object().transform().SetWorldPosition({x, 0, 9});
	}
};

} // namespace

TEST_F(SkillTest, TargetsByMask) {
	blow.positionalTargets = {-1, 1, 7};
	Team party, enemies;
	for (int place = 0; place < 5; ++place) {
		party.push_back(MakeCritter("fox", {"blow"}));
		enemies.push_back(MakeCritter("goat", {"blow"}));
	}
	Fight(party, enemies);
	// a to e are the party by slot; v to z the enemies in their order, which stand on the spots 2, 1, 3, 0, 4.
	const auto nameOf = [&](const Ref<CharacterWalk>& fighter) {
		const Team& team = fighter->ally() ? party : enemies;
		return static_cast<char>(
			(fighter->ally() ? 'a' : 'v') + (std::ranges::find(team, fighter->characterHandler()) - team.begin()));
	};
	hero = &FighterOf(party[1]);
	for (int place = 0; place < 5; ++place) Put(&FighterOf(enemies[place]), 0.2f * static_cast<float>(place));
	SetHp(FighterOf(enemies[2]), 1);
	FighterOf(party[2]).Die();
	const SkillUse use{
		SkillOf(hero), &FighterOf(enemies[1]), &FighterOf(party[4]), scene->allyPack, scene->enemyPack()};

	using enum TargetType;
	const std::pair<TargetType, std::string> cases[] = {{Self, "b"}, {DefaultEnemy, "w"},
		{DefaultEnemy | PlusOne, "wy"}, {AllEnemies, "ywvxz"}, {AllAllies, "eabd"}, {LowestHealthEnemy, "x"},
		{FarthestEnemy, "z"}, {NearestEnemy | PlusTwo, "vwx"}, {EnemyLeader, "v"}, {PartyLeader, "a"},
		{PositionalAlly, "a"}, {Enemies | Positional, ""}, {TriggerTarget, "e"},
		// The first enemy takes the place in the pool that the caster has left.
		{Self | Enemies | All, "bweaydvxz"}};
	for (const auto& [mask, expected] : cases) {
		std::string names;
		for (const Ref<CharacterWalk>& target : GetTargets(use, *hero, mask)) names += nameOf(target);
		EXPECT_EQ(names, expected) << NameOf(mask);
	}
}

TEST_F(SkillTest, ExecutionsShareHalfASecondAndMulticastDoublesThem) {
	blow.executionCount = 3;
	blow.baseValuePerRank = {10};
	Begin();
	EXPECT_EQ(Use(0.15), 0);
	Wait(1);
	EXPECT_EQ(foe->currentHp(), 970);
	hero->UpdateStat(CharacterStat::Multicast, 2);
	EXPECT_EQ(Use(0.7), 60);
	EXPECT_EQ(Temporary(hero, CharacterStat::Multicast), 1);
}

TEST_F(SkillTest, AProjectileNeedsItsTimeAndCanComeBack) {
	Throw(2);
	Begin();
	Put(hero, -1.2f);
	Put(foe, 1.2f);
	EXPECT_EQ(Use(1), 0);
	Wait(0.5);
	EXPECT_EQ(foe->currentHp(), 900);

	foe->UpdateStat(CharacterStat::Reflection, 100);
	EXPECT_EQ(Use(3), 0);
	EXPECT_EQ(hero->currentHp(), 900);

	Use(0.5);
	ASSERT_TRUE(World::Current().Find<Projectile>());
	foe->TriggerDestroy();
	Step();
	EXPECT_FALSE(World::Current().Find<Projectile>());
}

TEST_F(SkillTest, AnArcArrivesAtAnyDistance) {
	Throw(10);
	blow.skillFlags.push_back(CharacterSkillFlags::ParabolicTravel);
	blow.hitVFXOffset = {0, 0.5f};
	Begin();
	Put(hero, -1.2f);
	for (const float x : {-1.1f, -0.7f, -0.4f, 1.4f}) {
		Put(foe, x);
		EXPECT_EQ(Use(0.8), 100) << x;
		EXPECT_FALSE(World::Current().Find<Projectile>());
	}
}

TEST_F(SkillTest, AReflectedArcStaysAboveTheGround) {
	Throw(5);
	blow.skillFlags.push_back(CharacterSkillFlags::ParabolicTravel);
	Begin();
	Put(hero, -1.2f);
	Put(foe, 1.2f);
	foe->UpdateStat(CharacterStat::Reflection, 100);
	const float health = hero->currentHp();
	hero->UseSkill(SkillOf(hero), {}, true);
	for (int step = 0; step < 300 && hero->currentHp() == health; ++step) {
		Step();
		if (const auto* projectile = World::Current().Find<Projectile>())
			ASSERT_GE(projectile->object().transform().worldPosition().y, 0) << step;
	}
	EXPECT_EQ(hero->currentHp(), health - 100);
}

TEST_F(SkillTest, APushEndsAtTheEdgeAndAPullNeedsRoom) {
	blow.pushDistanceOnHit = 1.5f;
	Begin();
	Put(hero, 0);
	Put(foe, 1);
	foe->UpdateStat(CharacterStat::Stun, 100);
	Use(1);
	EXPECT_NEAR(foe->position().x, 2, 0.001);
	blow.pushDistanceOnHit = -1.2f;
	Use(1);
	Use(1);
	EXPECT_NEAR(foe->position().x, 0.8, 0.001);
}

TEST_F(SkillTest, ABlastAlsoHitsThoseNearby) {
	blow.blastRadius = 0.5f;
	blow.aoeValuePerRank = {10};
	const Team enemies{MakeCritter("goat"), MakeCritter("goat"), MakeCritter("goat")};
	Fight({MakeCritter("fox", {"blow"})}, enemies);
	hero = scene->allyPack->GetLeadingCharacter();
	Level(*hero);
	for (float x = 0; const Critter& enemy : enemies) {
		Level(FighterOf(enemy));
		Put(&FighterOf(enemy), std::exchange(x, x + 0.4f));
	}
	foe = hero->targetEnemy();
	ASSERT_EQ(foe->characterHandler(), enemies[0]);
	EXPECT_EQ(Use(0.5), 110);
	EXPECT_EQ(enemies[1]->currentHp().value(), 990);
	EXPECT_EQ(enemies[2]->currentHp().value(), 1000);
}

TEST_F(SkillTest, AFieldHitsWhoStandsInItUntilItEnds) {
	blow.skillFlags.push_back(CharacterSkillFlags::IsField);
	blow.fieldEffectPrefab = AssetKey("FieldFire");
	blow.aoeValuePerRank = {10};
	blow.aoeTick = 1;
	blow.aoeLifetime = 3.5f;
	Begin();
	Put(hero, 0.4f);
	Put(foe, 0.5f);
	EXPECT_EQ(Use(2.5), 20);
	Put(foe, -1.2f);
	Wait(1.5);
	EXPECT_EQ(foe->currentHp(), 980);
	EXPECT_EQ(hero->currentHp(), 1000);
	EXPECT_FALSE(World::Current().Find<AreaOfEffect>());
}

TEST_F(SkillTest, ABeamReachesItsTarget) {
	blow.castVFXPrefab = AssetKey("BeamLight");
	Begin();
	Put(hero, -1);
	Put(foe, 1);
	Use(0.4);
	const auto* beam = World::Current().Find<SetLaserDistance>();
	EXPECT_NEAR(
		beam->currentDistance(), (foe->centerPosition() - beam->object().transform().worldPosition()).length(), 0.01);

	SetLaserDistance& plain = Object::Make("Beam").Add<SetLaserDistance>();
	for (const auto& [distance, length] : {std::pair(3.0f, 6.0f), {200, 101}}) {
		plain.StartVfx({distance, 0});
		EXPECT_EQ(plain.currentDistance(), length);
	}
}

TEST_F(SkillTest, AVertexAnimationPlaysOnceOrLoops) {
	Object& effect = Templates::Get("ShatterStone")->InstantiateAt({0, 0.5f, 9});
	auto& animator = *effect.Find<VatAnimator>();
	const VatMesh::Properties& shown = effect.Find<VatMesh>()->properties;
	const double seconds = animator.frameCount / animator.fps;
	Step();
	Wait(seconds / 2);
	Picture("shatter");
	EXPECT_GT(shown.currentFrame, 0);
	EXPECT_LT(shown.currentFrame, animator.frameCount);
	Wait(seconds);
	EXPECT_TRUE(animator.done());
	EXPECT_EQ(shown.currentFrame, animator.frameCount);
	EXPECT_EQ(shown.cutoutValue, 1);

	animator.loop = true;
	Step();
	EXPECT_EQ(shown.currentFrame, 0);
}

// Two enemies stand together, and the hero has the skill as it is in the game's data.
TEST_F(SkillTest, SkillsOfTheGameLeaveAreasBurstShootBeamsAndShatter) {
	Team enemies;
	const auto use = [&](const std::string& skill) {
		enemies = {MakeCritter("goat"), MakeCritter("goat")};
		Fight({MakeCritter("fox", {skill})}, enemies);
		hero = scene->allyPack->GetLeadingCharacter();
		Put(hero, -0.6f);
		for (const Critter& enemy : enemies) {
			Level(FighterOf(enemy));
			FighterOf(enemy).UpdateStat(CharacterStat::Stun, 100);
			Put(&FighterOf(enemy), 0.6f);
		}
		hero->UseSkill(SkillOf(hero, skill), {}, true);
		Wait(0.3);
		Picture(skill);
	};
	const auto areBothHurt = [&] {
		return std::ranges::all_of(enemies, [](const Critter& each) { return each->currentHp().value() < 1000; });
	};
	for (const char* skill : {"entangling_vines", "soup_overboard", "royal_sneeze"}) {
		use(skill);
		EXPECT_TRUE(World::Current().Find<AreaOfEffect>()) << skill;
		EXPECT_TRUE(!areBothHurt() && PlayUntil(areBothHurt, 2)) << skill;
	}
	for (const char* skill : {"hot_potato", "belly_flop", "cannon_claw"}) {
		use(skill);
		EXPECT_TRUE(PlayUntil(areBothHurt, 1)) << skill;
	}
	for (const char* skill : {"cold_jet", "flashstrike", "fridge_door"}) {
		use(skill);
		EXPECT_TRUE(World::Current().Find<SetLaserDistance>()) << skill;
	}
	for (const char* skill : {"rock_punch", "rockfall", "sandstorm_sigh", "fridge_door"}) {
		use(skill);
		EXPECT_TRUE(World::Current().Find<VatAnimator>()) << skill;
	}
}

TEST_F(SkillTest, SpecialSkillsAnnounceThemselvesAndHelpDoesNotBonk) {
	Begin({"campfire_song"});
	int ownSounds = 0, bonks = 0;
	const Token own = PlaySkillSoundEvent::Bind([&](const auto&) { ++ownSounds; });
	const Token common = PlayGameplaySoundEvent::Bind(
		[&](GameplaySound sound) { bonks += sound == GameplaySound::Hit; });

	hero->UseSkill(SkillOf(hero, "campfire_song"), {}, true);
	Wait(0.4);
	EXPECT_EQ(ownSounds, 2);
	EXPECT_EQ(bonks, 0);

	foe->UseSkill(SkillOf(foe), {}, true);
	Wait(0.4);
	EXPECT_EQ(ownSounds, 2);
	EXPECT_EQ(bonks, 1);
}
