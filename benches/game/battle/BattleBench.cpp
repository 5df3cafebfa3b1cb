#include "kit/BattleField.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {

constexpr double Frame = 1.0 / 60;

// Five against five, with melee, projectiles, heals and statuses.
void BeginFight(BattleField& field) {
	field.ClearField();
	BattleField::Team enemies;
	for (const char* id : {"wild_goat", "wild_bat", "wild_pig", "wild_frog", "wild_bee"})
		enemies.push_back(field.MakeEnemy(id, 60));
	field.Fight({field.MakeCritter("fox", {"fiery_impact", "fire_fang"}, 20),
					field.MakeCritter("camel", {"rock_smash", "rock_punch"}, 20),
					field.MakeCritter("hedgehog", {"leaf_throw", "spikesurge"}, 20),
					field.MakeCritter("chicken", {"ember_spit", "campfire_song"}, 20),
					field.MakeCritter("axolotl", {"splash", "cold_jet"}, 20)},
		enemies);
}

bool AllTenStand(const GameStateController& scene) {
	return std::ranges::all_of(scene.allyPack->characters(), IsAlive) &&
		std::ranges::all_of(scene.enemyPack()->characters(), IsAlive);
}

// The scene's own step: fighters, skills, projectiles, health bars and the verdict. The rest of each frame runs
// untimed, so that effects end as they do in the game. Chance is seeded, so the checksum is the same in every build.
void Step(benchmark::State& state) {
	BattleField field;
	BeginFight(field);
	std::uint32_t checksum = 0;
	for (auto _ : state) {
		if (!AllTenStand(*field.scene)) BeginFight(field);
		field.scene->SetEnabled(false);
		field.Step(Frame);
		const auto start = std::chrono::steady_clock::now();
		field.scene->OnUpdate();
		state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
		field.scene->SetEnabled(true);
		for (const auto& enemy : field.scene->teamBCharacters())
			checksum = checksum * 31 + std::bit_cast<std::uint32_t>(enemy->currentHp().value());
	}
	state.SetLabel("checksum " + std::to_string(checksum));
}
BENCHMARK(Step)->Name("battle/step")->UseManualTime()->Iterations(10'000)->Unit(benchmark::kMicrosecond);

} // namespace
