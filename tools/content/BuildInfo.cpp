#include "BuildInfo.h"

#include <fmt/format.h>

#include "Stamps.h"
#include "game/rules/PackageId.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/device/Device.h"

namespace Content {

void WriteBuildInfo(Stamps& stamps) {
	const Device device;
	// Only the date, not the time: a file that changed with every build would be rewritten by every build.
	stamps.Write("BuildInfo.txt",
		fmt::format("[BuildInfo]\nAppVersion: {}\nBuildNumber: {}\nBuildDate: {}\nIsRetail: True\n"
					"IsEngineDevelopment: False\nCompanyName: Velmora\nProductName: Critters\n"
					"iPhoneBundleIdentifier: {}\n",
			device.appVersion, device.buildNumber, DateTime::UtcNow().ToText(DateForm::Day), critters::PackageId));
}

} // namespace Content
