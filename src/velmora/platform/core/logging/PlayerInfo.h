#pragma once

#include <cstdint>
#include <string>

namespace velmora::Logging {

// Details of player and device, for loggers that report more than the player's id.
struct PlayerInfo {
	std::string deviceId;
	std::string deviceModel;
	std::string osVersion;
	std::string locale;
	std::string timeZone;
	bool isSmart = false;
	std::int32_t sdkVersion = 0;
	std::string name;
	std::string publicPlayerId;
};

} // namespace velmora::Logging
