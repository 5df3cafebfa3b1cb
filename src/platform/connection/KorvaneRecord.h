#pragma once

#include "base/json/Json.h"

namespace Velmora {

// One request to the game server, as recorders see it.
struct KorvaneRecord {
	std::string route;
	JsonValue payload;
};

} // namespace Velmora
