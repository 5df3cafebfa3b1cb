#pragma once

#include "base/collections/OrderedMap.h"
#include "base/records/Members.h"

#include <string>

namespace Velmora {

// What the asset service says about one language file. It is stored beside the downloaded file.
struct LocalizationInfo {
	std::string url;
	std::string language;
	std::int64_t version = 0; // the service's own count
	std::int64_t assetSize = 0;
	OrderedMap<std::string, std::string> metadata; // carries the version of the texts

	void List(Members& m) {
		m("url", url)("language", language)("version", version)("assetSize", assetSize)("metadata", metadata);
	}
};

} // namespace Velmora
