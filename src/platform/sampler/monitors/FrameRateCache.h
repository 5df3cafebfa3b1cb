#pragma once

#include "engine/device/Device.h"

#include <algorithm>

namespace Velmora::Sampler {

// The frame rate that the game aims at, looked up once in each tick.
struct FrameRateCache {
	// What the engine's frame limiter allows.
	static constexpr std::int32_t EngineTargetFramerate = 60;

	std::int32_t cachedTargetFramerate = EngineTargetFramerate;

	// Vertical sync holds the game to a slower display.
	void Update() {
		const std::int32_t refreshRate = Device::Current().screen.refreshRate;
		cachedTargetFramerate = refreshRate > 0 ? std::min(refreshRate, EngineTargetFramerate) : EngineTargetFramerate;
	}
};

} // namespace Velmora::Sampler
