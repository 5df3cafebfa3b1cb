#pragma once

#include "platform/device/RegionInfo.h"
#include "platform/device/SystemInfo.h"

#include <functional>
#include <vector>

namespace Velmora {

struct VelmoraApp;

// What the device is, and where.
class IPlatformDeviceInfo {
public:
	virtual ~IPlatformDeviceInfo() = default;
	virtual SystemInfo system() const = 0;
	virtual RegionInfo region() const = 0;
	virtual std::string model() const = 0;
	// Calls back inside the call.
	virtual void FetchInstalledVelmoraApps(std::function<void(const std::vector<VelmoraApp>& apps)> callback) = 0;
};

} // namespace Velmora
