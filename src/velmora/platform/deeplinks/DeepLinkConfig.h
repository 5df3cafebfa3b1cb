#pragma once

#include "velmora/base/records/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora {

// The domains whose links open the app, from PlatformSettings. Without a domain, deep links are disabled.
struct DeepLinkConfig {
	std::vector<std::string> domains;

	void List(Members& m) { m("domains", domains); }

	// Leaves out empty entries.
	static DeepLinkConfig FromSettings();
	std::optional<std::string> defaultDomain() const;
	// Logs an error if not.
	bool IsConfigValid() const;
};

} // namespace velmora
