/*
 * Lists three preferences and a constant SaveOnCloud entry that has no member behind it.
 */
#include "game/save/SettingsStorage.h"

void SettingsStorage::List(Members& m) {
	m("NotificationsPreference", notificationsPreference)("SoundEnabled", soundEnabled)("MusicEnabled", musicEnabled);
	m.Constant("SaveOnCloud", false);
}
