/*
 * Names the notification, sound and music settings for the save.
 */
#include "game/save/storages/SettingsStorage.h"

namespace critters {

void SettingsStorage::List(Members& m) {
	m("NotificationsPreference", notificationsPreference)("SoundEnabled", soundEnabled)("MusicEnabled", musicEnabled);
	m.Constant("SaveOnCloud", false);
}

} // namespace critters
