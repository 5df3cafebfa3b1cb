/*
 * Times engine frames while a playtest is being recorded. Frame swaps in temporary folders and
 * preferences, and Record builds the engine, the platform and the recorder and steps the frames.
 * They are two functions so that everything Record made is destroyed before Frame restores the old
 * state and deletes the folder.
 */
#include "velmora/engine/Engine.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/playtest/cache/CacheManager.h"
#include "velmora/platform/playtest/capture/JPGEncoder.h"
#include "velmora/platform/playtest/capture/ScreenCaptureRecorder.h"
#include "velmora/platform/playtest/recording/AnalyticsRecorder.h"
#include "velmora/platform/playtest/recording/ExperimentRecorder.h"
#include "velmora/platform/playtest/recording/LegacyTouchRecorder.h"
#include "velmora/platform/playtest/recording/MetricsRecorder.h"
#include "velmora/platform/playtest/recording/TimestampRecorder.h"

#include <benchmark/benchmark.h>
#include <filesystem>

using namespace velmora::Playtests;

namespace {

void Record(benchmark::State& state) {
	Engine engine;
	const VelmoraPlatformOptions options("tarnivo", PlatformEnvironment::Production);
	const auto platform = VelmoraPlatformBuilder(options).WithAnalytics().Build();
	// Some of these parts are made from objects that the platform holds, so the platform is built
	// first. Being declared earlier, it is also destroyed later than they are.
	const RecordingParts parts{
		ScreenCaptureRecorder::Create(*platform->analytics, platform->logger->Extend(), *platform->deviceInfo),
		Make<JPGEncoder>(75),
		{std::make_shared<TimestampRecorder>(), Make<MetricsRecorder>(), std::make_shared<LegacyTouchRecorder>(),
			std::make_shared<AnalyticsRecorder>(platform->analytics)},
		Make<CacheManager>(*platform->logger)};
	RawActiveExperiment experiment;
	experiment.id = "bench";
	const auto recorder = Make<ExperimentRecorder>(std::make_shared<ExperimentMetadata>(experiment), parts);
	recorder->StartRecording();
	// The 3600 iterations set below make 60 seconds of game time at 1/60 s a frame.
	for (auto _ : state) engine.Step(1.0 / 60);
	recorder->AbortRecording();
	// Work handed to the pool may still be under way after the recording has stopped, so it gets
	// time to finish before the platform is disposed of.
	WorkerPool::WaitUntilIdle(10);
	platform->Dispose();
}

// The main thread's mean share of a frame while recording. Without a window, so without the graphics driver.
void Frame(benchmark::State& state) {
	const std::string folder = std::filesystem::temp_directory_path() / "playtest-bench";
	const auto folders = Folders::Use(std::make_shared<Folders>(Folders::In(folder)));
	const auto preferences = Preferences::Use(Preferences::MakeDefault());
	Folders::Current().Create();
	Log::SetEcho(false);
	Record(state);
	Log::SetEcho(true);
	Preferences::Use(preferences);
	Folders::Use(folders);
	std::filesystem::remove_all(folder);
}
BENCHMARK(Frame)->Name("playtest/frame")->Iterations(3600)->Unit(benchmark::kMicrosecond);

} // namespace
