/*
 * Runs the real campaign through a TestPlayer to time a whole battle frame and a start of the
 * game. For the frame, the player first waits until a full enemy team has come, then the fighters
 * are made immortal and healed before each step, so the load stays alike. For the start, the game
 * is quit untimed before each timed start.
 */
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/scene/GameStateController.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/SceneDrawing.h"
#include "velmora/engine/scene/World.h"

#include <benchmark/benchmark.h>

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr std::size_t TeamSize = 5;

// Nobody falls, so the fight lasts as long as the benchmark.
void HealEverybody(const GameStateController& scene) {
	// The list holds pointers, so the teams themselves are not copied in each frame.
	for (const auto* team : {&scene.teamACharacters(), &scene.teamBCharacters()}) {
		for (const auto& critter : *team) critter->currentHp().Set(critter->maxHp().value());
	}
}

// Returns the scene with its fight under way. Popups are closed within the awaited condition,
// because new ones may open while the player waits.
GameStateController& ReachFiveAgainstFive(TestPlayer& player) {
	GameStateController& scene = *World::Current().Find<GameStateController>();
	const auto popups = player.Get<PopupFactory>().popupStack();
	const IGameplayReader& gameplay = player.Get<IGameplayReader>();
	player.WaitUntil(
		"five against five",
		[&] {
			if (popups->hasActivePopups()) popups->CloseAllPopups();
			// The popups are asked again after closing, so a poll that leaves one open does not
			// count. Of the two teams only the enemy's is checked for its five members.
			return !popups->hasActivePopups() && gameplay.onBattleStartBinder().value() == BattleType::Enemy &&
				scene.teamBCharacters().size() == TeamSize;
		},
		600);
	// Has to follow the wait, since it marks just the fighters that are in the packs at that
	// moment.
	for (const CharacterPack* pack : {scene.allyPack.get(), scene.enemyPack()}) {
		for (const Ref<CharacterWalk>& fighter : pack->NonNullCharacters()) fighter->isImmortal = true;
	}
	return scene;
}

// One whole frame of the real campaign at double speed, up to the vertices that the graphics driver would get.
void Frame(benchmark::State& state) {
	TestPlayer player(PreparedSave::EndGame);
	const GameStateController& scene = ReachFiveAgainstFive(player);
	player.Tap("SpeedUpButtonView");
	SceneDrawing drawing;
	Painter painter;
	for (auto _ : state) {
		HealEverybody(scene);
		player.Wait(FrameSeconds, FrameSeconds);
		drawing.Paint(painter);
	}
	state.counters["quads"] = static_cast<double>(painter.quadCount());
	// Counted after the loop: five against five gives 10, and less means that the measured frames
	// had a smaller load.
	state.counters["fighters"] = static_cast<double>(
		scene.allyPack->NonNullCharacters().size() + scene.enemyPack()->NonNullCharacters().size());
}
BENCHMARK(Frame)->Name("game/frame")->Iterations(3'000)->Unit(benchmark::kMicrosecond);

// From the boot scene until the preloader has gone and the party walks.
void Start(benchmark::State& state, PreparedSave save) {
	TestPlayer player(save);
	// Quit comes before the first Start too, so all five iterations begin from a game that was
	// shut down.
	for (auto _ : state) {
		state.PauseTiming();
		player.Quit();
		state.ResumeTiming();
		player.Start();
	}
}
// The capture's own name is left empty because Name replaces it. Wall time is used, so that
// waiting for other threads counts as well.
BENCHMARK_CAPTURE(Start, , PreparedSave::New)
	->Name("game/start/new")
	->UseRealTime()
	->Iterations(5)
	->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Start, , PreparedSave::EndGame)
	->Name("game/start/end-game")
	->UseRealTime()
	->Iterations(5)
	->Unit(benchmark::kMillisecond);

} // namespace
