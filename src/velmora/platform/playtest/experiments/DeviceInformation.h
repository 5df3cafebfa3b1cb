#pragma once

#include <string>

namespace velmora {
class IPlatformDeviceInfo;
class IPlatformIdentification;
class ITrackingTransparency;
} // namespace velmora

namespace velmora::Playtests {

// Information about the device that is sent to the playtest service.
struct DeviceInformation {
	std::string activationDate;
	std::string firstInstallId;
	std::string advertisingId;
	std::string languageCode;
	std::string deviceModel;
	std::string regionCode;
	std::string appVersion;
	std::string tenantId;
	std::string osVersion;
	std::string platform;
	std::string playerId;
	std::string sdkVersion;

	static DeviceInformation Of(const IPlatformDeviceInfo& device, const IPlatformIdentification& identification,
		const ITrackingTransparency& trackingTransparency);
};

} // namespace velmora::Playtests
