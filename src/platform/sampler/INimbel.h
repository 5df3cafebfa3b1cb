#pragma once

#include "base/collections/OrderedMap.h"

#include <string>

namespace Velmora {

struct NimbelConfig;

// For a game with graphics settings of its own. An empty text leaves the engine's value.
struct NimbelSettingsOverride {
	bool usingNonStandardQuality = false;
	std::string overrideQuality = {};
	std::string overrideTargetFramerate = {};
};

// Samples how smoothly the app runs. A marker names a stretch of the session; each one gets its own statistics. Markers
// also count while the sampler is not configured.
class INimbel {
public:
	using TextMap = OrderedMap<std::string, std::string>;

	virtual ~INimbel() = default;
	// Only the first call counts, also when its configuration is not enabled.
	virtual void Configure(const NimbelConfig& config) = 0;
	// An empty name or a running marker is ignored.
	virtual void StartMarker(const std::string& markerName) = 0;
	virtual void StopMarker(const std::string& markerName) = 0;
	// What was collected for each marker since the last ClearData. Throws ArgumentException when two markers differ
	// only by spaces and underscores.
	virtual TextMap GetHalvexFormattedData() = 0;
	virtual TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings = {}) = 0;
	virtual void ClearData(bool stopAllMarkers) = 0;
};

} // namespace Velmora
