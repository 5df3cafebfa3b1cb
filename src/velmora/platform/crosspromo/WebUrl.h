#pragma once

#include "velmora/base/Exception.h"
#include "velmora/engine/net/Origin.h"

namespace velmora::CrossPromo {

// Returns the URL, or throws ArgumentException if it is neither http nor https. Click links come from a server, and
// opening another scheme could start a program or read a local file.
inline const std::string& WebUrl(const std::string& url) {
	const std::string scheme = Origin(url).scheme;
	if (scheme != "https" && scheme != "http") throw ArgumentException("It is no web address");
	return url;
}

} // namespace velmora::CrossPromo
