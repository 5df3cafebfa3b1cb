#include "velmora/platform/device/RegionInfo.h"

namespace velmora {

std::string RegionInfo::ToText() const {
	return "RegionInfo: CountryCode=" + countryCode + ", LanguageCode=" + languageCode +
		", TimeZoneOffset=" + timeZoneOffset;
}

} // namespace velmora
