#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"

namespace velmora {

class DeviceInfoAnalytics;
class IPlatformApplicationEvents;

// Caches the device's data. It is refreshed whenever the app returns to the foreground, since the player may have
// changed region or language.
class PlatformDeviceInfo : public Owned, public IPlatformDeviceInfo {
public:
	explicit PlatformDeviceInfo(IPlatformApplicationEvents& applicationEvents);

	SystemInfo system() const override { return system_; }
	RegionInfo region() const override { return region_; }
	std::string model() const override { return model_; }
	void FetchInstalledVelmoraApps(std::function<void(const std::vector<VelmoraApp>& apps)> callback) override;
	// Sends the event that describes the device's hardware.
	void EnableAnalytics(const DeviceInfoAnalytics& analytics) const;
	std::string ToText() const;

private:
	void Refresh();

	SystemInfo system_;
	RegionInfo region_;
	std::string model_;
	Disposables disposables;
};

} // namespace velmora
