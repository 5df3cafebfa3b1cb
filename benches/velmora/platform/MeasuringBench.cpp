/*
 * Times two costs on the calling thread: sending an analytics event and one tick of the sampler.
 * Both build their objects before the loop and dispose of them after it. The event benchmark also
 * keeps the uploads out of the measured time, while the sampler reports how much the heap grew.
 */
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/phone/PerformanceMonitor.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/sampler/Nimbel.h"
#include "velmora/platform/sampler/NimbelConfig.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {

// What the caller pays for an event of 20 parameters; a worker writes it. The goal is below 10 µs.
void AnalyticsEvent(benchmark::State& state) {
	constexpr int EventsInABurst = 100;
	const TestFolder folder;
	const RecordingLog log;
	Engine engine;
	const auto platform = VelmoraPlatformBuilder(VelmoraPlatformOptions("tarnivo")).WithAnalytics().Build();
	AnalyticsParameters parameters;
	for (int i = 0; i < 20; ++i) parameters.Set("parameterNumber" + ToText(i), "a value of some length");

	// A pass counts as 100 iterations, so the 20,000 asked for below are 200 passes. Pausing the
	// clock once for a burst instead of once for an event keeps the cost of pausing small.
	while (state.KeepRunningBatch(EventsInABurst)) {
		for (int i = 0; i < EventsInABurst; ++i) platform->analytics->SendEvent("MatchEnd", parameters);
		state.PauseTiming();
		platform->analytics->TriggerAllEventsUpload();
		state.ResumeTiming();
	}
	platform->Dispose();
}

// Gives fixed readings, so that the tick does not depend on the machine's own counters.
struct PhoneMonitor : IPerformanceMonitor {
	bool Start() override { return true; }
	void Stop() override {}
	bool isRunning() const override { return true; }
	std::vector<float> Read() override { return std::vector<float>(7, 1); }
};

// One tick with all 19 loggers. The goal is below 20 µs, with a heap that does not grow.
void SamplerTick(benchmark::State& state) {
	const Replaced<IPerformanceMonitor> phone(std::make_shared<PhoneMonitor>());
	Engine engine;
	JsonValue config = ToJsonValue(NimbelConfig());
	config["Enabled"] = true;
	for (JsonMember& logger : config["Loggers"].Members()) logger.value["Enabled"] = true;
	const auto nimbel = Make<Nimbel>();
	nimbel->Configure(FromJson<NimbelConfig>(config));
	nimbel->StartMarker("clover_meadow");
	for (int frame = 0; frame < 3; ++frame) engine.Step(1.0 / 60);

	// Taken after the setup and the three frames, so that their allocations do not count. The
	// growth is in bytes for the whole run, not for one tick.
	const auto heapBefore = static_cast<double>(::mallinfo2().uordblks);
	for (auto _ : state) nimbel->Tick();
	const double growth = static_cast<double>(::mallinfo2().uordblks) - heapBefore;
	state.counters["heap growth"] = growth;
	nimbel->Dispose();
}

} // namespace

BENCHMARK(AnalyticsEvent)->Name("analytics/event")->Unit(benchmark::kMicrosecond)->Iterations(20'000);
BENCHMARK(SamplerTick)->Name("sampler/tick")->Unit(benchmark::kMicrosecond);
