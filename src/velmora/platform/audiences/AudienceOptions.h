#pragma once

#include <optional>
#include <string>

namespace velmora {

struct AudienceOptions {
	// The evaluation service's base URLs, from the section "Audience" of the platform's settings.
	static std::string KProductionUrl();
	static std::string KStagingUrl();

	std::optional<std::string> apiUrl = {}; // by default that of the environment
};

} // namespace velmora
