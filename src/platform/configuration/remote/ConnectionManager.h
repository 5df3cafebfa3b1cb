#pragma once

#include "engine/Time.h"
#include "engine/device/Device.h"

#include <optional>

namespace Velmora::Configuration {

// Tells whether the device has a network. It asks the device at most once in a frame. Main thread only.
class ConnectionManager {
public:
	bool IsNetworkReachable() {
		if (isNetworkReachableCacheCount != Clock().frame) {
			isNetworkReachableCacheCount = Clock().frame;
			cachedIsNetworkReachable = Device::Current().reachability() != Reachability::NotReachable;
		}
		return cachedIsNetworkReachable;
	}

private:
	std::optional<std::int64_t> isNetworkReachableCacheCount; // the frame of the cached answer
	bool cachedIsNetworkReachable = false;
};

} // namespace Velmora::Configuration
