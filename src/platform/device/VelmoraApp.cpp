/*
 * Writes an app's fields as one line of text for people to read; a null scheme list becomes empty
 * text.
 */
#include "platform/device/VelmoraApp.h"

#include "base/Format.h"
#include "base/Text.h"

namespace Velmora {

std::string VelmoraApp::ToText() const {
	const std::string schemes = urlSchemes ? Join(*urlSchemes, ",") : std::string();
	return Format("BundleId={0}, PackageName={1}, ProjectId={2}, Platform={3}, Url schemes={4}", bundleId, packageName,
		projectId, platform, schemes);
}

} // namespace Velmora
