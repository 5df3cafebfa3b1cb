#include "BattleFixture.h"
#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/EnemyRepository.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/skills/CharacterSkillRepository.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/World.h"

namespace {

// Gives the items of a list in turn, round and round.
template<class Item>
struct Rota {
	std::vector<Item> items;
	std::size_t turn = 0;

	const Item& Next() { return items[turn++ % items.size()]; }
};

// Random battles over all species, skills, sets and enemies.
class BattleSoak : public BattleFixture {
protected:
	BattleSoak() {
		for (const auto& each : Get<CharacterRepository>().characterInformationList) species.items.push_back(each->id);
		for (const auto& each : Get<CharacterSkillRepository>().skillInformationList) {
			if (each->canBeLearned) skills.items.push_back(each->id);
		}
		for (const auto& each : Get<EnemyRepository>().enemyList) enemies.items.push_back(each->critterId);
		// Their skills rely on a BossWalk, which only the boss of a dungeon gets.
		for (const std::string& boss : dungeonBosses.items) std::erase(enemies.items, boss);
		sets.items = ValuesOf<EquipmentSet::SetEffect>();
		std::erase(sets.items, EquipmentSet::SetEffect{});
	}

	// Throws when it does not end, or a value is no number. Gives everybody's health at the end.
	std::vector<float> PlayBattle(int number) {
		RandomEngine choice(number);
		Random::Seed(number);
		const int level = choice.Range(0, 50);
		const bool hasDungeonBoss = number % 7 == 0;
		const std::string boss = hasDungeonBoss ? dungeonBosses.Next() : "";
		Team party(choice.Range(1, 6)), foes(choice.Range(1, 6));
		for (Critter& member : party)
			member = MakeCritter(
				species.Next(), {"tackle", skills.Next(), skills.Next(), skills.Next()}, level, sets.Next());
		for (Critter& foe : foes) foe = MakeEnemy(enemies.Next(), level * 2);
		if (hasDungeonBoss) foes.back() = MakeEnemy(boss, level, true);

		GameplaySimulator::SetSpeed(1 + number % 2);
		Fight(party, foes, "clover_meadow", boss);
		// Enrage ends even a fight between walls, long before this.
		for (double seconds = 0; scene->gameState() == GameState::Battle;) {
			const double frame = choice.Range(0, 100) == 0 ? 3 : 0.1;
			Step(frame);
			CheckNumbers();
			if ((seconds += frame) > 600) throw TimeoutException("Battle " + std::to_string(number) + " does not end");
		}

		std::vector<float> health;
		for (const Team& team : {party, foes}) {
			for (const Critter& critter : team) health.push_back(critter->currentHp().value());
		}
		ClearField();
		return health;
	}

	void CheckNumbers() const {
		for (const CharacterPack* pack : {scene->allyPack.get(), scene->enemyPack()}) {
			for (const Ref<CharacterWalk>& fighter : pack->NonNullCharacters()) {
				float sum = fighter->currentHp() + fighter->centerPosition().length();
				for (const auto& [stat, value] : fighter->characterHandler()->characterTemporaryStats()) sum += value;
				if (!std::isfinite(sum)) throw Exception("No number in " + fighter->characterHandler()->id());
				if (fighter->centerPosition().length() > 15)
					throw Exception("Off the field: " + fighter->position().ToText());
			}
		}
	}

	// Living objects and tweens, once everything has had its time. The scene remembers its last teams, so the same
	// battle is played first.
	std::pair<int, std::size_t> Leftovers() {
		Restock();
		PlayBattle(1);
		for (int frame = 0; frame < 8; ++frame) Step(1);
		return {Owned::liveCount(), Tweens::count()};
	}

	void Soak(int battles, int first = 0) {
		const auto play = [&](int count) {
			Restock();
			for (int number = first; number < first + count; ++number) PlayBattle(number);
		};
		const auto objectsInScene = [] { return World::Current().FindAll<Component>(true).size(); };
		Leftovers();
		const std::size_t emptyField = objectsInScene();
		play(battles);
		EXPECT_TRUE(victories > 0 && defeats > 0);
		// Templates stay once they are loaded, so everything else is counted around battles that were played before.
		const auto before = Leftovers();
		EXPECT_EQ(objectsInScene(), emptyField);
		play(std::min(battles, 50));
		EXPECT_EQ(Leftovers(), before);
	}

	void Restock() { species.turn = skills.turn = enemies.turn = sets.turn = dungeonBosses.turn = 0; }

	Rota<std::string> species;
	Rota<std::string> skills;
	Rota<std::string> enemies;
	Rota<EquipmentSet::SetEffect> sets;
	Rota<std::string> dungeonBosses{{"den_mushroom", "den_iron", "den_frost"}};
};

using BattleSoakLong = BattleSoak;

} // namespace

TEST_F(BattleSoak, AFewRandomBattlesEndCleanly) { Soak(10); }

TEST_F(BattleSoak, TheSameSeedGivesTheSameBattle) {
	PlayBattle(1);
	Restock();
	const std::vector<float> first = PlayBattle(14);
	Restock();
	EXPECT_EQ(PlayBattle(14), first);
}

// In ten parts, which the test runner spreads over the processor's cores.
class BattleSoakPartsLong : public BattleSoak, public testing::WithParamInterface<int> {};

TEST_P(BattleSoakPartsLong, AThousandRandomBattlesEndCleanly) { Soak(1000, GetParam() * 1000); }
INSTANTIATE_TEST_SUITE_P(TenThousand, BattleSoakPartsLong, testing::Range(0, 10));

// A skill is measured by the health, statuses or cooldowns that it changes, or by the stats that it adds all the time.
TEST_F(BattleSoakLong, EverySkillDoesSomething) {
	const auto all = Get<CharacterSkillRepository>().skillInformationList;
	DefineSkill("blow");
	for (const auto& entry : all) {
		const std::string& id = entry->id;
		const Team party{MakeCritter("fox", {id, "blow"}, 30), MakeCritter("pig", {}, 30)},
			foes{MakeCritter("goat", {}, 30)};
		const auto skill = party[0]->skills()[0], blow = party[0]->skills()[1];
		const CharacterSkillInformation& information = skill->information();
		Fight(party, foes);
		if (information.bonusStats != CharacterStat::None) {
			const Critter plain = MakeCritter("fox", {}, 30);
			EXPECT_NE(party[0]->GetCharacterOriginalStat(information.bonusStats),
				plain->GetCharacterOriginalStat(information.bonusStats))
				<< id;
			ClearField();
			continue;
		}

		Wait(0.6);
		for (const Critter& critter : {party[0], party[1], foes[0]}) {
			FighterOf(critter).ResetTemporaryStats();
			critter->currentHp().Set(critter->maxHp().value() / 2);
		}
		const std::function<bool()> hasChanged = [&, cooldown = blow->cooldownTimer]() mutable {
			if (std::exchange(cooldown, blow->cooldownTimer) - blow->cooldownTimer > 4 * Frame) return true;
			return std::ranges::any_of(Team{party[0], party[1], foes[0]}, [](const Critter& critter) {
				const bool hasStatus = std::ranges::any_of(
					critter->characterTemporaryStats(), [](const auto& each) { return each.value != 0; });
				return hasStatus || critter->currentHp().value() != critter->maxHp().value() / 2;
			});
		};
		CharacterWalk& caster = FighterOf(party[0]);
		bool worked = false;
		// It has to be over before the enemy enrages, which is a change as well.
		for (int attempt = 0; attempt < 25 && !worked; ++attempt) {
			const auto trigger = std::ranges::find_if(
				information.skillFlags, [](auto flag) { return NameOf(flag).starts_with("Trigger"); });
			skill->ResetCooldown();
			caster.ClearTriggeredOncePerBattlePassives();
			if (trigger != information.skillFlags.end())
				caster.TriggerPassives(*trigger, &FighterOf(foes[0]));
			else
				caster.UseSkill(skill, {}, true);
			worked = PlayUntil(hasChanged, 1);
		}
		EXPECT_TRUE(worked) << id;
		ClearField();
	}
}
