#pragma once

#include "base/records/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace Velmora {

// The domains whose links open the app. They are settings; without any, there are no deep links.
struct DeepLinkConfig {
	std::vector<std::string> domains;

	void List(Members& m) { m("domains", domains); }

	// Without empty entries.
	static DeepLinkConfig FromSettings();
	std::optional<std::string> defaultDomain() const;
	// Complains in the log when not.
	bool IsConfigValid() const;
};

} // namespace Velmora
