#pragma once

#include "base/Enum.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Velmora {

ENUM(NotificationImportance, None, Low = 2, Default, High);
ENUM(LockScreenVisibility, Secret = -1, Private, Public);

// A kind of notification that the player can switch off by itself.
struct NotificationChannel {
	std::string id;
	std::string name;
	std::string description;
	NotificationImportance notificationImportance = NotificationImportance::Default;
	std::string group;
	bool canBypassDnd = false;
	bool canShowBadge = true;
	bool enableLights = false;
	bool enableVibration = true;
	std::vector<std::int64_t> vibrationPattern;
	LockScreenVisibility lockScreenVisibility = LockScreenVisibility::Public;

	bool isEnabled() const { return notificationImportance != NotificationImportance::None; }
};

// A heading under which the system's settings list the channels that name it as their group.
struct NotificationChannelGroup {
	std::string id;
	std::string name;
	std::string description;
};

} // namespace Velmora
