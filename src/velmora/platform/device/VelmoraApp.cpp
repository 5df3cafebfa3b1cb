#include "velmora/platform/device/VelmoraApp.h"

#include "velmora/base/collections/OrderedSlots.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

namespace velmora {

std::uint32_t KeyHash(const VelmoraApp& app) {
	std::uint32_t hash = 0;
	for (const std::uint32_t part : {HashOfKey(app.bundleId), HashOfKey(app.packageName), HashOfKey(app.projectId),
			 HashOfKey(app.urlSchemes), HashOfKey(app.platform)}) {
		hash = hash * 31 + part;
	}
	return hash;
}

std::string VelmoraApp::ToText() const {
	const std::string schemes = urlSchemes ? Join(*urlSchemes, ",") : std::string();
	return Format("BundleId={0}, PackageName={1}, ProjectId={2}, Platform={3}, Url schemes={4}", bundleId, packageName,
		projectId, platform, schemes);
}

} // namespace velmora
