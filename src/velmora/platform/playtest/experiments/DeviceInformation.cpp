/*
 * Collects details from three device services into plain strings, as a snapshot that does not
 * follow later changes.
 */
#include "velmora/platform/playtest/experiments/DeviceInformation.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/ITrackingTransparency.h"
#include "velmora/platform/device/InstallInfo.h"

namespace velmora::Playtests {

// There must be a player when this is called, since the result of player() is dereferenced
// directly. The advertising id and the platform name are converted to lower case, while the other
// values are passed on as they come.
DeviceInformation DeviceInformation::Of(const IPlatformDeviceInfo& device,
	const IPlatformIdentification& identification, const ITrackingTransparency& trackingTransparency) {
	const RegionInfo region = device.region();
	const SystemInfo system = device.system();
	// Designated initializers must follow the order in which the struct declares its members, so a
	// new field needs the same place in both.
	return {
		.activationDate = identification.firstInstall().gameInstallDate().ToText(DateForm::Day),
		.firstInstallId = identification.deviceId(),
		.advertisingId = ToLower(trackingTransparency.advertisementId()),
		.languageCode = region.languageCode,
		.deviceModel = device.model(),
		.regionCode = region.countryCode,
		.appVersion = identification.gameVersion(),
		.tenantId = identification.tenantId(),
		.osVersion = system.version,
		.platform = ToLower(NameOf(system.platform)),
		.playerId = identification.player()->accountId(),
		.sdkVersion = identification.platformVersion(),
	};
}

} // namespace velmora::Playtests
