#pragma once

#include "velmora/engine/Time.h"
#include "velmora/engine/device/Device.h"

#include <optional>

namespace velmora::Configuration {

// Checks whether the device has a network connection, at most once per frame. Main thread only.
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
	std::optional<std::int64_t> isNetworkReachableCacheCount; // the frame of the last check
	bool cachedIsNetworkReachable = false;
};

} // namespace velmora::Configuration
