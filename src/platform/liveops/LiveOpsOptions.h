#pragma once

#include <cstdint>
#include <string>

namespace Velmora {

// Popups, audiences and player journeys need these.
struct LiveOpsOptions {
	std::int32_t gameId = 0;
	std::string apiToken;
};

} // namespace Velmora
