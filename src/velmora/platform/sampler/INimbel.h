#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora {

struct NimbelConfig;

// Reports the graphics settings of games that do not use the engine's quality levels. Empty texts keep the engine's
// values.
struct NimbelSettingsOverride {
	bool usingNonStandardQuality = false;
	std::string overrideQuality = {};
	std::string overrideTargetFramerate = {};
};

// Measures the app's performance (frame rate, memory, battery and so on). Markers divide the session into named parts,
// each with its own statistics. Markers can be started before the sampler is configured.
class INimbel {
public:
	using TextMap = OrderedMap<std::string, std::string>;

	virtual ~INimbel() = default;
	// Only the first call has an effect, even if its configuration is disabled.
	virtual void Configure(const NimbelConfig& config) = 0;
	// Ignores empty names and markers that are already running.
	virtual void StartMarker(const std::string& markerName) = 0;
	virtual void StopMarker(const std::string& markerName) = 0;
	// The statistics of all markers since the last ClearData. Throws ArgumentException when the names of two markers
	// differ only in spaces and underscores.
	virtual TextMap GetHalvexFormattedData() = 0;
	virtual TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings = {}) = 0;
	virtual void ClearData(bool stopAllMarkers) = 0;
};

} // namespace velmora
