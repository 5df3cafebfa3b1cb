#include "velmora/engine/device/DesktopSettings.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/phone/desktop/DesktopInstallIdentity.h"

namespace velmora {

void DesktopSettings::Apply() const {
	Device& device = Device::Current();
	device.appVersion = appVersion.value_or(device.appVersion);
	device.buildNumber = buildNumber.value_or(device.buildNumber);
	device.systemLevel = systemLevel;
	device.installedApps = installedApps;

	const auto identity = std::make_shared<DesktopInstallIdentity>();
	identity->advertisingId = advertisingId;
	identity->isTrackingLimited = isTrackingLimited;
	IInstallIdentity::Use(identity);
}

void DesktopSettings::List(Members& m) {
	m("AppVersion", appVersion)("BuildNumber", buildNumber)("SystemLevel", systemLevel);
	m("InstalledApps", installedApps)("AdvertisingId", advertisingId)("IsTrackingLimited", isTrackingLimited);
}

} // namespace velmora
