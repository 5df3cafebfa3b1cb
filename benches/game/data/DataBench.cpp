#include "game/config/RemoteConfig.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/assets/Assets.h"

#include <benchmark/benchmark.h>

namespace {

// What every start of the game does with the shipped data set.
void Load(benchmark::State& state) {
	Catalogue::Open({"build/content/data"});
	for (auto _ : state) {
		const auto data = std::make_shared<DataRepositoryAsset>(
			FromJson<DataRepositoryAsset>(Catalogue::Read("default", ".json")));
		benchmark::DoNotOptimize(RemoteConfig(data));
	}
}

} // namespace

BENCHMARK(Load)->Name("data/load")->Unit(benchmark::kMillisecond);
