#pragma once

#include "velmora/platform/device/VelmoraApp.h"

#include <string_view>
#include <vector>

namespace velmora {

// The publisher's other apps. Each lookup returns the first match, or null.
class QJXAppsInfo {
public:
	static const std::vector<VelmoraApp>& All();
	static const VelmoraApp* AppByProjectId(std::string_view projectId);
	static const VelmoraApp* AppByBundleId(std::string_view bundleId);
	static const VelmoraApp* AppByPackageName(std::string_view packageName);
	static const VelmoraApp* AppByScheme(std::string_view scheme);
};

} // namespace velmora
