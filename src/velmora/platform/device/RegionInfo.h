#pragma once

#include <string>

namespace velmora {

// The region settings of the device.
struct RegionInfo {
	std::string countryCode;
	std::string languageCode;
	std::string timeZoneOffset; // "+02:00"

	std::string ToText() const;
};

} // namespace velmora
