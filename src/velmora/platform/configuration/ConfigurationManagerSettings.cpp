#include "velmora/platform/configuration/ConfigurationManagerSettings.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"

namespace velmora::Configuration {

ScopesFilter ScopesFilterExtension::ToScopeFilter(std::string_view text) {
	if (EqualsIgnoreCase(text, "allowlist")) return ScopesFilter::Allowlist;
	return EqualsIgnoreCase(text, "denylist") ? ScopesFilter::Denylist : ScopesFilter::All;
}

std::vector<PlatformEnvironment> ScopesFilterExtension::AvailableEnvironments() {
	return {PlatformEnvironment::Development, PlatformEnvironment::Staging, PlatformEnvironment::Production};
}

ConfigurationManagerSettings ConfigurationManagerSettings::Load() {
	auto settings = ReadShipped<ConfigurationManagerSettings>("ConfigurationManagerSettings");
	settings.resourcesFolderPath();
	return settings;
}

std::string ConfigurationManagerSettings::resourcesFolderPath() const {
	const std::size_t start = configsFolderPath.find(ResourcesFolder);
	if (start == std::string::npos)
		throw InvalidOperationException("'ConfigsFolderPath' must be under a 'Resources' folder.");
	return configsFolderPath.substr(std::min(start + ResourcesFolder.size() + 1, configsFolderPath.size()));
}

std::string ConfigurationManagerSettings::GetConfigsFolderPathFromResources(std::string_view env) const {
	return Files::Join(resourcesFolderPath(), env);
}

std::string ConfigurationManagerSettings::GetFullConfigsFolderPath(std::string_view env) const {
	return Files::Join(Files::Join(Folders::Current().shipped, configsFolderPath), env);
}

// Older files use lower-case initials, which works because member names are case-insensitive.
void ConfigurationManagerSettings::List(Members& m) {
	m("EnableLocalFallbackConfigs", enableLocalFallbackConfigs)("ProjectId", projectId);
	m("ConfigsFolderPath", configsFolderPath)("SelectedEnvironments", selectedEnvironments);
	m("SelectedScopesFilter", selectedScopesFilter);
	m("DenyListScopes", denyListScopes)("AllowListScopes", allowListScopes);
}

} // namespace velmora::Configuration
