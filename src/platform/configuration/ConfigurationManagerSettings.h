#pragma once

#include "base/records/Members.h"
#include "platform/core/options/PlatformEnvironment.h"

namespace Velmora::Configuration {

// Which scopes the tooling puts into a build.
ENUM(ScopesFilter, All, Allowlist, Denylist);

namespace ScopesFilterExtension {
// Without regard to case. Any unknown text means All.
ScopesFilter ToScopeFilter(std::string_view text);
// Those for which the tooling prepares files.
std::vector<PlatformEnvironment> AvailableEnvironments();
} // namespace ScopesFilterExtension

// The shipped file "ConfigurationManagerSettings": whether scope files ship with the app as the last fallback, and
// where they lie.
struct ConfigurationManagerSettings {
	static constexpr std::string_view ResourcesFolder = "Resources";

	// Throws when the file is missing or its folder path is not below a resources folder.
	static ConfigurationManagerSettings Load();

	// The part of the folder path that addresses begin with.
	std::string resourcesFolderPath() const;
	// For a lower-case environment name: the beginning of its files' addresses, and their place for the tooling.
	std::string GetConfigsFolderPathFromResources(std::string_view env) const;
	std::string GetFullConfigsFolderPath(std::string_view env) const;

	void List(Members& m);

	bool enableLocalFallbackConfigs = false;
	std::string configsFolderPath; // has a folder for each environment

	// Only the tooling that prepares the files reads these.
	std::string projectId;
	std::vector<std::string> selectedEnvironments;
	std::string selectedScopesFilter;
	std::vector<std::string> denyListScopes;
	std::vector<std::string> allowListScopes;
};

} // namespace Velmora::Configuration
