#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/sampler/INimbel.h"
#include "velmora/platform/sampler/Marker.h"

namespace velmora {

namespace Sampler {
class INimbelStreamer;
struct NimbelSubsystems;
} // namespace Sampler

// The performance sampler. After Configure, every enabled logger takes a measurement at the start of each frame, which
// is added to the statistics of all active markers. Ticks do not allocate memory once the statistics exist. Main thread
// only.
class Nimbel : public Owned, public INimbel, public IDisposable {
public:
	Nimbel();
	~Nimbel() override;
	// Stops measuring.
	void Dispose() override;

	void Configure(const NimbelConfig& config) override;
	void StartMarker(const std::string& markerName) override;
	void StopMarker(const std::string& markerName) override;
	TextMap GetHalvexFormattedData() override;
	TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings = {}) override;
	void ClearData(bool stopAllMarkers) override;

	// Adds an observer for development, such as an overlay or a recording. It is removed when its last reference is
	// released.
	void AddStreamer(std::weak_ptr<Sampler::INimbelStreamer> streamer) { streamers.push_back(std::move(streamer)); }
	const std::vector<Sampler::NimbelLogger>& loggers() const { return loggers_; }
	// Called by the frame loop.
	void Tick();

private:
	void OnFocusChanged();
	template<class Notify>
	void TellStreamers(Notify notify) const;

	std::unique_ptr<Sampler::NimbelSubsystems> subsystems; // null while nothing is measured
	std::vector<Sampler::NimbelLogger> loggers_; // never modified after creation, since markers point to its elements
	Sampler::Markers markers;
	std::vector<std::string> activeMarkers;
	std::vector<std::weak_ptr<Sampler::INimbelStreamer>> streamers;
	std::int32_t warmUpFrames = 0;
	std::int32_t minimumSamples = 0;
	bool isConfigured = false;
	Disposables disposables;
};

} // namespace velmora
