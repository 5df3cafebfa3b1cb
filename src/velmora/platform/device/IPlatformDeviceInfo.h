#pragma once

#include "velmora/platform/device/RegionInfo.h"
#include "velmora/platform/device/SystemInfo.h"

#include <functional>
#include <vector>

namespace velmora {

struct VelmoraApp;

// Describes the device, its operating system and region.
class IPlatformDeviceInfo {
public:
	virtual ~IPlatformDeviceInfo() = default;
	virtual SystemInfo system() const = 0;
	virtual RegionInfo region() const = 0;
	virtual std::string model() const = 0;
	// The callback runs before the function returns.
	virtual void FetchInstalledVelmoraApps(std::function<void(const std::vector<VelmoraApp>& apps)> callback) = 0;
};

} // namespace velmora
