#pragma once

#include "base/collections/OrderedMap.h"
#include "base/json/Json.h"

#include <string>

namespace Velmora {

// Samples how smoothly the app runs. A marker names a stretch of the session; each one gets its own statistics. Markers
// also count while the sampler is not configured.
class INimbel {
public:
	using TextMap = OrderedMap<std::string, std::string>;

	virtual ~INimbel() = default;
	// Once in the life of the process; later calls do nothing.
	virtual void Configure(const JsonValue& config) = 0;
	// An empty name or a running marker is ignored.
	virtual void StartMarker(const std::string& markerName) = 0;
	virtual void StopMarker(const std::string& markerName) = 0;
	// What was collected for each marker since the last ClearData.
	virtual TextMap GetHalvexFormattedData() = 0;
	virtual TextMap GetHalvexFormattedMetadata() = 0;
	virtual void ClearData(bool stopAllMarkers) = 0;
};

} // namespace Velmora
