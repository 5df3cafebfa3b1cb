#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/Enum.h"

namespace critters {

// The player's decision about notifications. Saves hold the number, so new values come at the end.
ENUM(NotificationPreference, NotDetermined, Denied, Authorized);

// The player's settings on this device.
class SettingsStorage : public BaseStorage<SettingsStorage> {
public:
	NAMED(SettingsStorage);

	NotificationPreference notificationsPreference{};
	bool soundEnabled = true;
	bool musicEnabled = true;

	bool saveOnCloud() const override { return false; }
	void List(Members& m);
};

} // namespace critters
