#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"

#include <string>

namespace velmora {

// The asset service's description of a language file. It is stored next to the downloaded file.
struct LocalizationInfo {
	std::string url;
	std::string language;
	std::int64_t version = 0; // a counter of the service, not the version of the texts
	std::int64_t assetSize = 0;
	OrderedMap<std::string, std::string> metadata; // includes the version of the texts

	void List(Members& m) {
		m("url", url)("language", language)("version", version)("assetSize", assetSize)("metadata", metadata);
	}
};

} // namespace velmora
