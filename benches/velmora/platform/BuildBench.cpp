/*
 * Times building and disposing of a whole platform, with folders and preferences put in place for
 * the run and the former ones restored at the end. The engine steps between builds with the clock
 * paused, so what a frame does after a disposal is not counted.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"

#include <benchmark/benchmark.h>
#include <filesystem>

namespace {

// Without a service address, so without the network. Files and preferences are real.
void Build(benchmark::State& state) {
	const std::string folder = std::filesystem::temp_directory_path() / "platform-build-bench";
	// Use hands back what was in use before, which is kept here to be put back after the loop.
	const auto folders = Folders::Use(std::make_shared<Folders>(Folders::In(folder)));
	const auto preferences = Preferences::Use(Preferences::MakeDefault());
	Folders::Current().Create();
	Log::SetEcho(false);
	Engine engine;
	for (auto _ : state) {
		VelmoraPlatformBuilder(VelmoraPlatformOptions("tarnivo", PlatformEnvironment::Production)).Build()->Dispose();
		state.PauseTiming();
		engine.Step(0.1);
		state.ResumeTiming();
	}
	Log::SetEcho(true);
	Preferences::Use(preferences);
	Folders::Use(folders);
	std::filesystem::remove_all(folder);
}
BENCHMARK(Build)->Name("platform/build")->Unit(benchmark::kMillisecond);

} // namespace
