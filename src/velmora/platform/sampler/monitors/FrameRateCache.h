#pragma once

#include "velmora/engine/device/Device.h"

#include <algorithm>

namespace velmora::Sampler {

// Caches the target frame rate, once per tick.
struct FrameRateCache {
	// The limit set by the engine.
	static constexpr std::int32_t EngineTargetFramerate = 60;

	std::int32_t cachedTargetFramerate = EngineTargetFramerate;

	// On slower displays, vertical sync limits the frame rate to the refresh rate.
	void Update() {
		const std::int32_t refreshRate = Device::Current().screen.refreshRate;
		cachedTargetFramerate = refreshRate > 0 ? std::min(refreshRate, EngineTargetFramerate) : EngineTargetFramerate;
	}
};

} // namespace velmora::Sampler
