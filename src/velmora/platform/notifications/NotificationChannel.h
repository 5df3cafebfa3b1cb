#pragma once

#include "velmora/base/Enum.h"

#include <cstdint>
#include <string>
#include <vector>

namespace velmora {

ENUM(NotificationImportance, None, Low = 2, Default, High);
ENUM(LockScreenVisibility, Secret = -1, Private, Public);

// A category of notifications that the player can turn off separately.
struct NotificationChannel {
	std::string id = {};
	std::string name = {};
	std::string description = {};
	NotificationImportance notificationImportance = NotificationImportance::Default;
	std::string group = {};
	bool canBypassDnd = false;
	bool canShowBadge = true;
	bool enableLights = false;
	bool enableVibration = true;
	std::vector<std::int64_t> vibrationPattern = {};
	LockScreenVisibility lockScreenVisibility = LockScreenVisibility::Public;

	bool isEnabled() const { return notificationImportance != NotificationImportance::None; }
};

// A heading in the system settings for all channels with this group.
struct NotificationChannelGroup {
	std::string id = {};
	std::string name = {};
	std::string description = {};
};

} // namespace velmora
