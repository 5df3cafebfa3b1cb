#include "BattleFixture.h"
#include "game/battle/fighters/IEnemyManager.h"
#include "game/battle/scenery/Scenario.h"
#include "game/battle/scenery/ScenarioScrollView.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "velmora/engine/picture/SceneryStrip.h"
#include "velmora/engine/scene/World.h"

namespace {

class SceneTest : public BattleFixture {
protected:
	// Nobody of them has a skill, so they only stand.
	Team Statues(std::initializer_list<const char*> species) {
		Team team;
		for (const char* id : species) team.push_back(id ? MakeCritter(id) : nullptr);
		return team;
	}

	// By spot.
	static std::string Formation(const CharacterPack& pack) {
		std::string text;
		for (const Ref<CharacterWalk>& fighter : pack.characters())
			text += (fighter ? fighter->characterHandler()->id() : "-") + " ";
		return text;
	}

	static std::size_t FighterCount() { return World::Current().FindAll<CharacterWalk>().size(); }
};

} // namespace

TEST_F(SceneTest, BothSidesTakeTheirSpots) {
	Team enemies = Statues({"bat", "bee", "pig", "rat", "owl"});
	enemies.insert(enemies.begin() + 3, MakeEnemy("boss_noon", 1, true));
	Fight(Statues({"fox", nullptr, "goat", nullptr, "duck"}), enemies);
	EXPECT_EQ(Formation(*scene->allyPack), "duck goat fox - - ");
	EXPECT_EQ(Formation(*scene->enemyPack()), "pig bee bat boss_noon rat ");
	EXPECT_EQ(scene->teamBCharacters().size(), 6u);
	EXPECT_EQ(FighterCount(), 8u);
}

TEST_F(SceneTest, EnemiesApproachInGameplayTimeWhileTheSceneryScrolls) {
	Fight(Statues({"fox"}), Statues({"bat"}));
	for (const int speed : {1, 2}) {
		GameplaySimulator::SetSpeed(speed);
		const float pan = SceneryStrip::horizontalPan();
		scene->RestartGameplay();
		scene->nextBattle = std::make_shared<BattleSetup>(Statues({"bee"}));
		Wait(0.85 / speed);
		EXPECT_EQ(scene->gameState(), GameState::Walking);
		Wait(0.1);
		EXPECT_EQ(scene->gameState(), GameState::Battle);
		EXPECT_NEAR(SceneryStrip::horizontalPan() - pan, 1.85, 0.07);
	}
	scene->object().Destroy();
	Step();
	EXPECT_EQ(GameplaySimulator::speed(), 1);
}

TEST_F(SceneTest, TheSceneryAskedForLastIsOnShow) {
	Fight(Statues({"fox"}), Statues({"bat"}), "clover_meadow");
	ScenarioScrollView& view = *scene->scenarioScrollView;
	const Ref<Scenario> meadow = view.scenarioInstance();
	const Task<> left = view.PresentNewArea("amber_dunes", AssetKey("amber_dunes"), {});
	const Task<> returned = view.PresentNewArea("clover_meadow", AssetKey("clover_meadow"), {});
	Wait(0.2);
	EXPECT_TRUE(left.isEnded());
	EXPECT_EQ(view.scenarioInstance(), meadow);
}

TEST_F(SceneTest, TheResultWaitsForTheFallenAndADrawIsADefeat) {
	Fight(Statues({"fox"}), Statues({"bat"}));
	for (CharacterWalk* fighter : World::Current().FindAll<CharacterWalk>()) fighter->Die();
	Wait(1.3);
	EXPECT_EQ(victories + defeats, 0);
	Wait(0.3);
	EXPECT_EQ(victories, 0);
	EXPECT_EQ(defeats, 1);
}

TEST_F(SceneTest, AMinuteInWhichNobodyIsHurtLosesTheFight) {
	const Critter bat = MakeCritter("bat");
	Fight(Statues({"fox"}), {bat});
	Wait(50);
	FighterOf(bat).ChangeHealth(1, nullptr, nullptr, DamageType::Poison, false);
	Wait(50);
	EXPECT_EQ(defeats, 0);
	Wait(11);
	EXPECT_EQ(defeats, 1);
	EXPECT_EQ(victories, 0);
}

TEST_F(SceneTest, MeleeFightersMeetAndWalkBackFacingAhead) {
	const Critter fox = MakeCritter("fox", {"tackle"}, 30);
	Fight({fox}, Statues({"bat"}));
	CharacterWalk& fighter = FighterOf(fox);
	fighter.object().transform().SetWorldPosition({1.4f, 0, 9.2f});
	ASSERT_TRUE(PlayUntil([&] { return victories == 1; }));
	scene->ApplyGameState(GameState::Walking);
	Wait(2);
	EXPECT_EQ(fighter.object().transform().position(), Vector3());
	EXPECT_GT(fighter.characterSpriteParent->transform().scale().x, 0);
}

TEST_F(SceneTest, NobodyHidesBehindAnotherInACrowd) {
	DefineSkill("pat", 1).range = 0.7f;
	Team teams[2];
	for (Team& team : teams) {
		for (const char* id : {"hippo", "fox", "goat", "pig", "frog"}) team.push_back(MakeCritter(id, {"pat"}));
	}
	Fight(teams[0], teams[1]);
	Wait(4);
	const auto fighters = World::Current().FindAll<CharacterWalk>();
	ASSERT_EQ(fighters.size(), 10u);
	for (const CharacterWalk* front : fighters) {
		for (const CharacterWalk* behind : fighters) {
			const Vector3 between = behind->feetPosition() - front->feetPosition();
			if (behind == front || between.z < 0) continue;
			const bool isBeside = std::abs(between.x) > 0.75f * (front->bodyRadius() + behind->bodyRadius());
			const bool looksOverIt = between.z > 2 * front->bodyHeight();
			EXPECT_TRUE(isBeside || looksOverIt)
				<< behind->characterHandler()->id() << " behind " << front->characterHandler()->id();
		}
	}
}

TEST_F(SceneTest, TheFieldFollowsEveryChangeOfTheParty) {
	const Team own = Statues({"fox", "goat", "duck", "pig"});
	const auto [fox, goat, duck, pig] = std::tuple(own[0], own[1], own[2], own[3]);
	Fight({nullptr, fox, goat}, Statues({"bat"}));
	const std::pair<IPartyProvider::Party, std::string> changes[] = {{{fox, goat, duck}, "- duck fox goat - "},
		{{goat, fox, duck}, "- duck goat fox - "}, {{nullptr, nullptr, nullptr, nullptr, duck}, "duck - - - - "},
		{{fox, pig}, "- - fox pig - "}};
	for (const auto& [members, formation] : changes) {
		party() = members;
		scene->UpdatePlayerParty();
		Wait(1.1);
		EXPECT_EQ(Formation(*scene->allyPack), formation);
	}
	EXPECT_EQ(FighterOf(pig).targetEnemy(), scene->enemyPack()->GetLeadingCharacter());
	Wait(4.5);
	EXPECT_EQ(FighterCount(), 3u);
}

TEST_F(SceneTest, RevivingBringsBackAlsoWhoStillLiesThere) {
	const Team own = Statues({"fox", "goat", "duck"});
	Fight(own, Statues({"bat"}));
	const auto hurt = [&](int slot, int damage) {
		FighterOf(own[slot]).ChangeHealth(damage, nullptr, nullptr, DamageType::Doom, false);
	};
	hurt(0, 1'000'000);
	Wait(2);
	hurt(1, 1'000'000);
	hurt(2, 1);
	scene->ReviveTeam();
	Wait(2);
	EXPECT_EQ(Formation(*scene->allyPack), "- duck fox goat - ");
	EXPECT_EQ(FighterCount(), 4u);
	for (const Critter& member : own) EXPECT_EQ(member->currentHp().value(), member->maxHp().value());
}

TEST_F(SceneTest, TheLeaderMeetsAWildCritterAloneAndTheLivingReturn) {
	const Team own = Statues({nullptr, "fox", "goat", "duck"});
	Fight(own, Statues({"bat"}));
	scene->ApplyGameState(GameState::Walking);
	scene->EnterCaptureMode();
	Wait(1.2);
	EXPECT_EQ(Formation(*scene->allyPack), "- - fox - - ");
	EXPECT_EQ(FighterCount(), 2u);

	GameplaySimulator::SetSpeed(2);
	const Task<> capture = scene->CaptureCritterMotion({});
	Wait(3.9);
	EXPECT_FALSE(capture.isEnded());
	EXPECT_TRUE(scene->enemyPack()->IsEmpty());
	Wait(0.2);
	EXPECT_TRUE(capture.isEnded());

	own[2]->currentHp().Set(0);
	scene->ExitCaptureMode();
	EXPECT_EQ(Formation(*scene->allyPack), "- - - fox duck ");

	scene->EnterCaptureMode();
	own[3]->currentHp().Set(0);
	FighterOf(own[1]).ChangeHealth(1'000'000, nullptr, nullptr, DamageType::Doom, false);
	Wait(2);
	scene->ExitCaptureMode();
	EXPECT_EQ(Formation(*scene->allyPack), "- goat - fox duck ") << "all have fallen, so all get up again";
}

TEST_F(SceneTest, EnemiesLearnTheirSkillsByLevel) {
	const auto skillsAt = [&](int level, bool forceAll) {
		EnemyAreaData entry;
		entry.critterId = "wild_bat";
		entry.level = level;
		const Critter enemy = Get<IEnemyManager>().CreateEnemyCharacterData(entry, {}, nullptr, forceAll);
		const auto count = std::ranges::count_if(
			enemy->skills(), [](const auto& skill) { return skill && skill->isPurchased(); });
		enemy->Dispose();
		return count;
	};
	EXPECT_EQ(skillsAt(8, false), 1);
	EXPECT_EQ(skillsAt(9, false), 2);
	EXPECT_EQ(skillsAt(29, false), 3);
	EXPECT_EQ(skillsAt(260, false), 1);
	EXPECT_EQ(skillsAt(0, true), 3);
}
