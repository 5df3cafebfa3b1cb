#pragma once

#include "velmora/platform/deeplinks/DeepLinkRecords.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/ITrackingTransparency.h"

namespace velmora::DeepLinks {

// Describes this device for the deep link service, which knows only the platforms "android" and "ios".
inline Device DescribeDevice(const IPlatformDeviceInfo& deviceInfo, const ITrackingTransparency& trackingTransparency) {
	const SystemInfo system = deviceInfo.system();
	Device device{.platform = system.platform == PlatformType::Android ? "android" : "ios"};
	device.gaid = device.idfa = trackingTransparency.advertisementId();
	if (system.android) device.aid = system.android->androidId;
	if (system.iOS) device.idfv = system.iOS->vendorIdentifier;
	return device;
}

} // namespace velmora::DeepLinks
