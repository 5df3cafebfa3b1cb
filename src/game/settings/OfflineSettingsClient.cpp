/*
 * Reads and changes the settings through one storage object obtained from the persistence service.
 * Each setter changes that object and then asks the service to save. Initialize() has to finish
 * before sound or music is read or any setting is changed.
 */
#include "game/settings/OfflineSettingsClient.h"

#include "game/save/DataPersistenceService.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

Task<> OfflineSettingsClient::Initialize(CancellationToken cancellation) {
	// Load() must wait until the service is ready.
	co_await dataService.UntilReady(cancellation);
	settingsStorage = dataService.Load<SettingsStorage>();
}

void OfflineSettingsClient::ForceSave() { dataService.ForceSave(); }

void OfflineSettingsClient::SetSoundEnabled(bool enabled) {
	settingsStorage->soundEnabled = enabled;
	dataService.Save();
}

void OfflineSettingsClient::SetMusicEnabled(bool enabled) {
	settingsStorage->musicEnabled = enabled;
	dataService.Save();
}

void OfflineSettingsClient::SetNotificationsPreference(NotificationPreference status) {
	settingsStorage->notificationsPreference = status;
	dataService.Save();
}

std::optional<NotificationPreference> OfflineSettingsClient::GetNotificationsPreference() const {
	if (!settingsStorage) return {};
	return settingsStorage->notificationsPreference;
}

Task<> OfflineSettingsClient::DeleteSave() {
	// If this throws, the preferences and folders stay untouched.
	co_await dataService.DeleteSave();
	Preferences::Current().DeleteAll();
	Preferences::Current().TrySave();
	// Saving has stopped, so the game must restart even if the other files cannot be deleted.
	const Folders& folders = Folders::Current();
	for (const std::string& folder : {folders.persistent, folders.temporary}) {
		// An empty path names no folder and must not reach the deletion.
		if (folder.empty()) continue;
		// Each folder has its own guard, so a failure in the first does not keep the second.
		Log::Guard("Deleting the player's files", [&] {
			if (Files::FolderExists(folder)) Files::DeleteFolder(folder, true);
		});
	}
	// The loop removed these folders.
	Log::Guard("Making the app's folders", [&] { folders.Create(); });
}

} // namespace critters
