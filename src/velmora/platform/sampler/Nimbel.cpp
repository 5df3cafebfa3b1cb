/*
 * Runs the sampler: Configure builds the subsystems and loggers and hooks Tick into the frame
 * loop. Tick refreshes the subsystems, then gives one value per logger to the active markers and
 * the streamers. Stopped markers keep their statistics, so a marker that is started again
 * continues them. Without an enabled configuration, markers can still be started and stopped, but
 * they receive no values.
 */
#include "velmora/platform/sampler/Nimbel.h"

#include "velmora/engine/Loop.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/platform/sampler/NimbelConfig.h"
#include "velmora/platform/sampler/NimbelFormatter.h"
#include "velmora/platform/sampler/NimbelModuleFactory.h"
#include "velmora/platform/sampler/streamers/INimbelStreamer.h"

#include <algorithm>

namespace velmora {

using namespace Sampler;

Nimbel::Nimbel() = default;

Nimbel::~Nimbel() { Dispose(); }

// The destructor calls this too, so it can run twice, or while subsystems is still null. The
// results stay readable afterwards.
void Nimbel::Dispose() {
	disposables.Dispose();
	if (subsystems && subsystems->segmentedFrameTimer) subsystems->segmentedFrameTimer->Dispose();
}

template<class Notify>
void Nimbel::TellStreamers(Notify notify) const {
	for (const auto& each : streamers) {
		// The lock keeps the streamer alive for the duration of the call.
		if (const auto streamer = each.lock()) notify(*streamer);
	}
}

void Nimbel::Configure(const NimbelConfig& config) {
	if (std::exchange(isConfigured, true) || !config.enabled) return;
	warmUpFrames = config.warmUpFrames;
	minimumSamples = config.minimumSamples;
	subsystems = NimbelModuleFactory::CreateSubsystems(config);
	// The loggers keep references into the subsystems, so those must be created first.
	loggers_ = NimbelModuleFactory::CreateLoggers(config.loggers, *subsystems);
	disposables.Add(AppLifecycle::Current().focused().Bind(this, [this](bool) { OnFocusChanged(); }));
	disposables.Add(
		Loop::Current().Insert(Phase::EarlyUpdate, Placement::First(), "NimbelUpdater", [this] { Tick(); }));
}

void Nimbel::Tick() {
	if (!subsystems) return;
	subsystems->Update();
	TellStreamers([](INimbelStreamer& streamer) { streamer.PreNimbelTick(); });
	for (const NimbelLogger& logger : loggers_) {
		// Read once per logger and tick, even without active markers, so all markers and streamers
		// see the same value.
		const float value = logger.logFrame();
		// StartMarker fills both collections and nothing erases from markers, so At finds each
		// active name.
		for (const std::string& name : activeMarkers) markers.At(name).ProcessValue(logger, value);
		TellStreamers([&](INimbelStreamer& streamer) { streamer.AddFloat(logger, value); });
	}
	TellStreamers([](INimbelStreamer& streamer) { streamer.PostNimbelTick(); });
}

void Nimbel::StartMarker(const std::string& markerName) {
	if (markerName.empty() || std::ranges::count(activeMarkers, markerName) > 0) return;
	activeMarkers.push_back(markerName);
	markers[markerName].SetWarmUp(warmUpFrames);
	TellStreamers([&](INimbelStreamer& streamer) { streamer.StartMarker(markerName); });
}

void Nimbel::StopMarker(const std::string& markerName) {
	std::erase(activeMarkers, markerName);
	TellStreamers([&](INimbelStreamer& streamer) { streamer.StopMarker(markerName); });
}

void Nimbel::ClearData(bool stopAllMarkers) {
	if (stopAllMarkers) {
		// Loops over a copy, because StopMarker erases from activeMarkers.
		for (const std::string& name : std::vector(activeMarkers)) StopMarker(name);
	}
	for (auto& [name, marker] : markers) marker.ClearData();
}

// Frames around a change of focus are not representative, so they are ignored.
void Nimbel::OnFocusChanged() {
	// Runs on both gain and loss of focus. Stopped markers are reset too, which has no effect,
	// since StartMarker sets their warm-up again.
	for (auto& [name, marker] : markers) marker.SetWarmUp(warmUpFrames);
}

INimbel::TextMap Nimbel::GetHalvexFormattedData() {
	return NimbelFormatter::GetHalvexFormattedData(markers, minimumSamples);
}

INimbel::TextMap Nimbel::GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings) {
	return subsystems ? NimbelFormatter::GetHalvexFormattedMetadata(settings, *subsystems) : TextMap();
}

} // namespace velmora
