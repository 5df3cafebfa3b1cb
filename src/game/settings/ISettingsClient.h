#pragma once

#include "engine/tasks/Task.h"
#include "game/save/SettingsStorage.h"

// The player's settings in the save of this device.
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
	// Absent until the save is ready.
	virtual std::optional<NotificationPreference> GetNotificationsPreference() const = 0;
	// The save, its cloud copy and everything else that the app keeps on this device.
	virtual Task<> DeleteSave() = 0;
};
