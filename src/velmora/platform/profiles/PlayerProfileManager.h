#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/profiles/IPlayerProfileManager.h"

namespace velmora {

class IPlatformAccountManagerInternal;
class IPlatformCloudSaveInternal;
class IPlatformIdentification;

// Stores profiles as public documents in the cloud save service. The player's own profile, without its metadata, is
// also kept in the preferences, so that it is available before any request. This copy belongs to the device: after
// switching accounts, it is outdated until the next fetch or publish.
class PlayerProfileManager : public Owned, public IPlayerProfileManager {
public:
	static constexpr const char* DocumentId = "velmora-platform-player-profile";

	PlayerProfileManager(const std::string& storagePath, std::shared_ptr<IPlatformCloudSaveInternal> cloudSaveClient,
		std::shared_ptr<IPlatformIdentification> identification,
		std::shared_ptr<IPlatformAccountManagerInternal> accountManager);

	std::shared_ptr<IPlayerProfile> playerProfile() const override { return playerProfile_; }
	void FetchPlayerProfile(ProfileCallback success, ErrorCallback error) override;
	void FetchPublicPlayerProfiles(
		const std::vector<std::string>& accountIds, ProfilesCallback success, ErrorCallback error) override;
	void PublishPlayerProfile(
		std::shared_ptr<IPlayerProfile> profile, ProfileCallback success, ErrorCallback error) override;

private:
	// If false, `error` was called.
	bool RequireAuthentication(const ErrorCallback& error) const;
	void Load();
	void Save(std::shared_ptr<IPlayerProfile> profile);

	const std::string storageKey;
	const std::shared_ptr<IPlatformCloudSaveInternal> cloudSaveClient;
	const std::shared_ptr<IPlatformIdentification> identification;
	const std::shared_ptr<IPlatformAccountManagerInternal> accountManager;
	std::shared_ptr<IPlayerProfile> playerProfile_;
};

} // namespace velmora
