#pragma once

#include "velmora/base/json/Json.h"

namespace velmora {

// A request to the game server, as reported to recorders.
struct KorvaneRecord {
	std::string route;
	JsonValue payload;
};

} // namespace velmora
