#pragma once

#include "velmora/platform/sampler/INimbel.h"
#include "velmora/platform/sampler/Marker.h"

namespace velmora::Sampler {
struct NimbelSubsystems;
}

// Converts the sampler's results to the text maps of the benchmark analytics event.
namespace velmora::Sampler::NimbelFormatter {

// Keys have the form "GameLoading_FrameRateLogger_Med". Leaves out statistics with too few samples and values that are
// not finite.
INimbel::TextMap GetHalvexFormattedData(const Markers& markers, std::int32_t minimumSampleAmount);
INimbel::TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride& settings, const NimbelSubsystems& subsystems);

} // namespace velmora::Sampler::NimbelFormatter
