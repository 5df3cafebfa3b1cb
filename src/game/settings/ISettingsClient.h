#pragma once

#include "game/save/storages/SettingsStorage.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The player's settings, which are part of the save.
class ISettingsClient {
public:
	virtual ~ISettingsClient() = default;
	// Writes the whole save at once.
	virtual void ForceSave() = 0;
	virtual void SetSoundEnabled(bool enabled) = 0;
	virtual void SetMusicEnabled(bool enabled) = 0;
	virtual bool GetSoundEnabled() const = 0;
	virtual bool GetMusicEnabled() const = 0;
	virtual void SetNotificationsPreference(NotificationPreference status) = 0;
	// Empty until the save is loaded.
	virtual std::optional<NotificationPreference> GetNotificationsPreference() const = 0;
	// Deletes the save, its copy in the cloud, and everything else that the app stores on this device.
	virtual Task<> DeleteSave() = 0;
};

} // namespace critters
