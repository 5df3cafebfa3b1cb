#include "velmora/platform/core/PlatformService.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace velmora::PlatformServices {

std::string ToCanonicalString(PlatformService service) {
	const std::string_view name = DescribeEnum(service).FindName(static_cast<std::int64_t>(service));
	if (name.empty()) throw ArgumentException(Format("Could not find canonical service name for {0}", service));
	return std::string(name);
}

std::string LogPrefix(PlatformService service) { return "[" + ToCanonicalString(service) + "]"; }

std::vector<PlatformService> GetCoreServices() {
	using enum PlatformService;
	return {AccountManager, CloudSave, DeviceInfo, Identification, Logging, Networking, PlayerConsent, PlayerProfile,
		Telemetry, TrackingTransparency};
}

} // namespace velmora::PlatformServices
