#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/remoteconfig/RemoteConfigOptions.h"

namespace velmora {

// Configurations for debugging that a game can ship as a file.
struct RemoteConfigConfigurationAsset {
	std::optional<std::string> defaultDebugConfig;
	std::vector<std::string> debugConfigs;

	void List(Members& m) { m("defaultDebugConfig", defaultDebugConfig)("debugConfigs", debugConfigs); }
	RemoteConfigOptions ToRemoteConfigConfiguration() const { return {defaultDebugConfig, debugConfigs, {}}; }
};

} // namespace velmora
