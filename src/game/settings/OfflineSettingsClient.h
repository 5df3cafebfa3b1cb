/*
 * Declares the settings client that works on the local save. The sound and music getters read the
 * storage directly, without a null check, so they need a finished Initialize().
 */
#pragma once

#include "game/requests/IClient.h"
#include "game/settings/ISettingsClient.h"

namespace critters {

class DataPersistenceService;

// Keeps the settings in the save.
class OfflineSettingsClient : public Owned, public ISettingsClient, public IClient {
public:
	// Only the reference is kept, so the service must outlive this client.
	explicit OfflineSettingsClient(DataPersistenceService& dataService) : dataService(dataService) {}

	Task<> Initialize(CancellationToken cancellation) override;

	void ForceSave() override;
	void SetSoundEnabled(bool enabled) override;
	void SetMusicEnabled(bool enabled) override;
	bool GetSoundEnabled() const override { return settingsStorage->soundEnabled; }
	bool GetMusicEnabled() const override { return settingsStorage->musicEnabled; }
	void SetNotificationsPreference(NotificationPreference status) override;
	std::optional<NotificationPreference> GetNotificationsPreference() const override;
	Task<> DeleteSave() override;

private:
	DataPersistenceService& dataService;
	// Null until Initialize() has loaded it; GetNotificationsPreference() then returns an empty
	// value.
	std::shared_ptr<SettingsStorage> settingsStorage;
};

} // namespace critters
