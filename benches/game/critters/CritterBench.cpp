#include "kit/CritterWorld.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <benchmark/benchmark.h>

namespace {

// A critter with everything that counts: six pieces with all their effects, and six bought skills.
std::shared_ptr<CharacterInstance> Equipped(CritterWorld& world) {
	for (const CharacterItemEffect effect : ValuesOf<CharacterItemEffect>()) {
		auto data = std::make_shared<CharacterItemBalanceData>();
		data->effect = effect;
		data->mainStatValues = data->subStatValues = {10};
		world.itemBalance.characterItemBalanceList.push_back(data);
	}
	auto saved = world.Saved("rat", 9);
	for (const auto& skill : saved->skills()) skill->Activate();
	for (const EquipmentType slot : ValuesOf<EquipmentType>()) {
		if (slot == EquipmentType::Undefined) continue;
		saved->items().Set(slot,
			std::make_shared<CharacterEquipmentInstance>(
				EquipmentSet::SetEffect::AttackPercentage, 0, Rarity::Legendary, slot, RewardSource::Undefined));
	}
	return saved;
}

// The small world has no icons. Their failed loads must not reach the log of the next benchmark's game.
void Begin(const benchmark::State&) { Log::SetEcho(false); }
void End(const benchmark::State&) {
	WorkerPool::Stop();
	MainThread::RunPosted();
	Owned::FreeReleased();
	Log::SetEcho(true);
}

// All stats anew, as after every change of a critter.
void Stats(benchmark::State& state) {
	CritterWorld world;
	const auto saved = Equipped(world);
	const auto critter = world.factory().CreateCharacterHandlerFromInstance(saved);
	for (auto _ : state) critter->RecalculateStats();
}
BENCHMARK(Stats)->Name("critter/stats")->Setup(Begin)->Teardown(End);

void BattleStats(benchmark::State& state) {
	CritterWorld world;
	const auto critter = world.Live("rat");
	const std::vector<CharacterStat> stats = ValuesOf<CharacterStat>();
	for (auto _ : state) {
		for (const CharacterStat stat : stats) benchmark::DoNotOptimize(critter->GetBattleStat(stat));
	}
}
BENCHMARK(BattleStats)->Name("critter/battlestats")->Setup(Begin)->Teardown(End);

void Create(benchmark::State& state) {
	CritterWorld world;
	const auto saved = Equipped(world);
	for (auto _ : state) world.factory().CreateCharacterHandlerFromInstance(saved)->Dispose();
}
BENCHMARK(Create)->Name("critter/create")->Setup(Begin)->Teardown(End)->Unit(benchmark::kMicrosecond);

} // namespace
