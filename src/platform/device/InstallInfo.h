#pragma once

#include "base/records/Members.h"
#include "base/time/DateTime.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Velmora {

class IPlatformPlayer;

// One installation of the app on this device. What is unknown is empty or 0.
struct InstallInfo {
	std::shared_ptr<IPlatformPlayer> player;
	std::string platformVersion;
	std::string gameVersion;
	std::string gameBuildNumber;
	std::string gameInstallId;
	std::int64_t gameInstallTimestamp = 0; // seconds since 1970

	DateTime gameInstallDate() const { return DateTime::FromUnixSeconds(gameInstallTimestamp); }

	// The player is left out: whoever stores an install decides how.
	void List(Members& m) {
		m("platformVersion", platformVersion)("gameVersion", gameVersion)("gameBuildNumber", gameBuildNumber);
		m("gameInstallId", gameInstallId)("gameInstallTimestamp", gameInstallTimestamp);
	}

	// Takes over what is unknown here.
	void UpdateNullValues(const InstallInfo& other);
	std::string ToText() const;
	// Two players are equal when they are the same object.
	bool operator==(const InstallInfo&) const = default;
	friend std::uint32_t KeyHash(const InstallInfo& install);
};

} // namespace Velmora
