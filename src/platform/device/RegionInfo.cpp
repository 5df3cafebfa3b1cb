/*
 * Joins the region's fields into one text; an empty field keeps its label.
 */
#include "platform/device/RegionInfo.h"

namespace Velmora {

std::string RegionInfo::ToText() const {
	return "RegionInfo: CountryCode=" + countryCode + ", LanguageCode=" + languageCode +
		", TimeZoneOffset=" + timeZoneOffset;
}

} // namespace Velmora
