#include "velmora/platform/deeplinks/DeepLinkConfig.h"

#include "velmora/engine/Log.h"
#include "velmora/platform/core/PlatformSettings.h"

namespace velmora {

DeepLinkConfig DeepLinkConfig::FromSettings() {
	auto config = PlatformSettings::Current().Section<DeepLinkConfig>("DeepLinkConfig");
	std::erase(config.domains, "");
	return config;
}

std::optional<std::string> DeepLinkConfig::defaultDomain() const {
	return domains.empty() ? std::nullopt : std::optional(domains.front());
}

bool DeepLinkConfig::IsConfigValid() const {
	if (!domains.empty()) return true;
	Log::Error("[DeepLink] Deeplink Universal Domain is empty, please provide it in the DeepLinkConfig asset.");
	return false;
}

} // namespace velmora
