#include "velmora/platform/device/PlatformDeviceInfo.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/device/DeviceInfoAnalytics.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/device/QJXAppsInfo.h"

namespace velmora {

PlatformDeviceInfo::PlatformDeviceInfo(IPlatformApplicationEvents& applicationEvents) {
	Refresh();
	disposables.Add(applicationEvents.applicationEnteredForeground().Bind(this, &PlatformDeviceInfo::Refresh));
}

void PlatformDeviceInfo::Refresh() {
	const Device& device = Device::Current();
	// The services support only this platform, so every device is reported as an Android phone.
	system_ = {PlatformType::Android, device.system, device.memorySize, device.graphics.name,
		SystemAndroidInfo{device.systemLevel, device.brand, device.codeName, device.deviceId, device.hasPlayServices},
		std::nullopt};
	region_ = {device.country, device.language, device.timeZoneText()};
	model_ = device.model;
}

void PlatformDeviceInfo::FetchInstalledVelmoraApps(std::function<void(const std::vector<VelmoraApp>& apps)> callback) {
	std::vector<VelmoraApp> installed;
	for (const std::string& packageName : Device::Current().installedApps) {
		if (const VelmoraApp* app = QJXAppsInfo::AppByPackageName(packageName)) installed.push_back(*app);
	}
	if (callback) callback(installed);
}

void PlatformDeviceInfo::EnableAnalytics(const DeviceInfoAnalytics& analytics) const {
	analytics.SendDeviceParametersEvent(system_.android->brand + " " + system_.android->device);
}

std::string PlatformDeviceInfo::ToText() const {
	return Format("PlatformDeviceInfo: Model={0}, Region={{ {1} }}, System={{ {2} }}", model_, region_, system_);
}

} // namespace velmora
