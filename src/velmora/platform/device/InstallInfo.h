#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"

#include <cstdint>
#include <memory>
#include <string>

namespace velmora {

class IPlatformPlayer;

// One installation of the app on this device. Unknown fields are empty or 0.
struct InstallInfo {
	std::shared_ptr<IPlatformPlayer> player;
	std::string platformVersion;
	std::string gameVersion;
	std::string gameBuildNumber;
	std::string gameInstallId;
	std::int64_t gameInstallTimestamp = 0; // Unix time

	DateTime gameInstallDate() const { return DateTime::FromUnixSeconds(gameInstallTimestamp); }

	// Leaves out the player, which IdentificationService writes separately.
	void List(Members& m) {
		m("platformVersion", platformVersion)("gameVersion", gameVersion)("gameBuildNumber", gameBuildNumber);
		m("gameInstallId", gameInstallId)("gameInstallTimestamp", gameInstallTimestamp);
	}

	// Fills empty fields with those of the other install.
	void UpdateNullValues(const InstallInfo& other);
	std::string ToText() const;
	// Players are compared by identity.
	bool operator==(const InstallInfo&) const = default;
	friend std::uint32_t KeyHash(const InstallInfo& install);
};

} // namespace velmora
