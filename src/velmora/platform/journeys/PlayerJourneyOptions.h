#pragma once

#include <cstdint>
#include <memory>

namespace velmora {

class IPlayerJourneyMetagameAdapter;

struct PlayerJourneyOptions {
	std::int32_t popupRetryTimeoutInSeconds = 15;
	std::int32_t actionsCachingWindowInDays = 7;
	// null: the platform's game server connection is used
	std::shared_ptr<IPlayerJourneyMetagameAdapter> playerJourneyMetagameAdapter = {};
};

} // namespace velmora
