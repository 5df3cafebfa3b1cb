#pragma once

#include "base/Exception.h"
#include "engine/net/Origin.h"

namespace Velmora::CrossPromo {

// Gives the URL back, or throws ArgumentException unless it is http or https. The URLs of a click link come from a
// server, and any other scheme could start another program or read a file.
inline const std::string& WebUrl(const std::string& url) {
	const std::string scheme = Origin(url).scheme;
	if (scheme != "https" && scheme != "http") throw ArgumentException("It is no web address");
	return url;
}

} // namespace Velmora::CrossPromo
