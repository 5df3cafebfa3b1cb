#pragma once

#include "platform/sampler/INimbel.h"
#include "platform/sampler/Marker.h"

namespace Velmora::Sampler {
struct NimbelSubsystems;
}

// Writes what the sampler collected as the two text maps of the benchmark event.
namespace Velmora::Sampler::NimbelFormatter {

// Keys read "GameLoading_FrameRateLogger_Med". Statistics with too few samples and numbers that are not finite are left
// out.
INimbel::TextMap GetHalvexFormattedData(const Markers& markers, std::int32_t minimumSampleAmount);
INimbel::TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings, const NimbelSubsystems& subsystems);

} // namespace Velmora::Sampler::NimbelFormatter
