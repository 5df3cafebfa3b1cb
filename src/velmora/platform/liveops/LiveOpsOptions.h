#pragma once

#include <cstdint>
#include <string>

namespace velmora {

// Shared options of popups, audiences and player journeys.
struct LiveOpsOptions {
	std::int32_t gameId = 0;
	std::string apiToken = {};
};

} // namespace velmora
