#include "velmora/platform/device/SystemInfo.h"

#include "velmora/base/text/Format.h"

namespace velmora {

std::string SystemAndroidInfo::ToText() const {
	return Format(
		"SystemAndroidInfo: APILevel={0}, Brand={1}, Device={2}, AndroidId={3}, isGooglePlayServicesAvailable={4}",
		apiLevel, brand, device, androidId, isGooglePlayServicesAvailable);
}

std::string SystemIOSInfo::ToText() const { return "SystemIosInfo: VendorIdentifier=" + vendorIdentifier; }

std::string SystemInfo::ToText() const {
	return Format("SystemInfo: Platform={0}, Version={1}, TotalMemorySize={2}MB, GPUName={3}, ", platform, version,
			   totalMemorySize, gpuName) +
		Format("Android={{ {0} }}, iOS={{ {1} }}", android, iOS);
}

} // namespace velmora
