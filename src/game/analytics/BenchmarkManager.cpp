/*
 * Configures the sampler, uploads its measurements at intervals from the update loop, and keeps
 * one current marker at a time.
 */
#include "game/analytics/BenchmarkManager.h"

#include "game/analytics/Analytics.h"
#include "game/data/IRemoteConfig.h"
#include "game/data/PackageConfigs.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Loop.h"
#include "velmora/platform/sampler/INimbel.h"

namespace critters {

void BenchmarkManager::Initialize() {
	const NimbelConfig& config = remoteConfig.packageConfigs().nimbelConfig;
	if (!config.enabled || !remoteConfig.featureFlags().nimbelEnabled) return;
	nimbel.Configure(config);
	disposables.Add(
		Loop::Current().Insert(Phase::Update, Placement::Last(), "Benchmark", [this] { CheckForUpload(); }));
	nextUpload = SystemClock::Current().runningTime() + UploadInterval;
}

void BenchmarkManager::CheckForUpload() {
	const double now = SystemClock::Current().runningTime();
	if (now <= nextUpload) return;
	// Counted from now, so a long pause causes one upload and not several: if 6 was due and it is
	// 20, the next is due after 26.
	nextUpload = now + UploadInterval;
	analytics.SendNimbelBenchmark(nimbel);
}

void BenchmarkManager::SetMarker(const std::string& marker) {
	nimbel.StopMarker(currentMarker);
	nimbel.StartMarker(marker);
	currentMarker = marker;
}

void BenchmarkManager::SetGameplayArea(const std::string& area) {
	SetMarker(area);
	// Kept apart from currentMarker, which menu tabs overwrite, so that ReturnToGameplay can
	// restore the area.
	lastGameplayMarker = area;
}

} // namespace critters
