#pragma once

#include "base/events/Disposables.h"
#include "platform/sampler/INimbel.h"
#include "platform/sampler/Marker.h"

namespace Velmora {

namespace Sampler {
class INimbelStreamer;
struct NimbelSubsystems;
} // namespace Sampler

// The performance sampler. Once configured it ticks at the start of every frame: each enabled logger measures one
// value, which goes into the statistics of every active marker. A tick allocates nothing once those exist. Main thread
// only.
class Nimbel : public Owned, public INimbel, public IDisposable {
public:
	Nimbel();
	~Nimbel() override;
	// Leaves the frame loop.
	void Dispose() override;

	void Configure(const NimbelConfig& config) override;
	void StartMarker(const std::string& markerName) override;
	void StopMarker(const std::string& markerName) override;
	TextMap GetHalvexFormattedData() override;
	TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings = {}) override;
	void ClearData(bool stopAllMarkers) override;

	// For development: lets an overlay or a recording watch, for as long as somebody holds it.
	void AddStreamer(std::weak_ptr<Sampler::INimbelStreamer> streamer) { streamers.push_back(std::move(streamer)); }
	const std::vector<Sampler::NimbelLogger>& loggers() const { return loggers_; }
	// The frame loop calls it.
	void Tick();

private:
	void OnFocusChanged();
	template<class Notify>
	void TellStreamers(Notify notify) const;

	std::unique_ptr<Sampler::NimbelSubsystems> subsystems; // empty while nothing is sampled
	std::vector<Sampler::NimbelLogger> loggers_;           // never changed once made: markers point into it
	Sampler::Markers markers;
	std::vector<std::string> activeMarkers;
	std::vector<std::weak_ptr<Sampler::INimbelStreamer>> streamers;
	std::int32_t warmUpFrames = 0;
	std::int32_t minimumSamples = 0;
	bool isConfigured = false;
	Disposables disposables;
};

} // namespace Velmora
