#pragma once

#include "velmora/platform/sampler/NimbelLogger.h"

namespace velmora::Sampler {

// Observes the sampler during development. Receives every value, including non-finite ones and those ignored during
// warm-up.
class INimbelStreamer {
public:
	virtual ~INimbelStreamer() = default;
	virtual void AddFloat(const NimbelLogger& logger, float log) = 0;
	virtual void StartMarker(const std::string& marker) = 0;
	virtual void StopMarker(const std::string& marker) = 0;
	virtual void PreNimbelTick() {}
	virtual void PostNimbelTick() {}
};

} // namespace velmora::Sampler
