#pragma once

#include <string>

namespace Velmora {

// Where the device says its player is.
struct RegionInfo {
	std::string countryCode;
	std::string languageCode;
	std::string timeZoneOffset; // "+02:00"

	std::string ToText() const;
};

} // namespace Velmora
