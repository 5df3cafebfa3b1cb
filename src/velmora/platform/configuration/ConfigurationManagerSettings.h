#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora::Configuration {

// Selects the scopes that are shipped with a build. Used by the build tooling.
ENUM(ScopesFilter, All, Allowlist, Denylist);

namespace ScopesFilterExtension {
// Case-insensitive. Unknown texts mean All.
ScopesFilter ToScopeFilter(std::string_view text);
// The environments for which scope files are prepared.
std::vector<PlatformEnvironment> AvailableEnvironments();
} // namespace ScopesFilterExtension

// The shipped file "ConfigurationManagerSettings": tells whether configuration scopes are shipped as a last fallback,
// and in which folder.
struct ConfigurationManagerSettings {
	static constexpr std::string_view ResourcesFolder = "Resources";

	// Throws when the file is missing, or when configsFolderPath is not inside a resources folder.
	static ConfigurationManagerSettings Load();

	// configsFolderPath relative to the resources folder, as used in asset addresses.
	std::string resourcesFolderPath() const;
	// The folder of one environment (name in lower case): relative to the resources folder, and in full for the
	// tooling.
	std::string GetConfigsFolderPathFromResources(std::string_view env) const;
	std::string GetFullConfigsFolderPath(std::string_view env) const;

	void List(Members& m);

	bool enableLocalFallbackConfigs = false;
	std::string configsFolderPath; // contains a subfolder for each environment

	// Used by the build tooling only.
	std::string projectId;
	std::vector<std::string> selectedEnvironments;
	std::string selectedScopesFilter;
	std::vector<std::string> denyListScopes;
	std::vector<std::string> allowListScopes;
};

} // namespace velmora::Configuration
