#pragma once

#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/requests/BaseClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <memory>
#include <string>
#include <vector>

namespace velmora {
class IPlayerProfileManager;
}

namespace critters {

class DataPersistenceService;
class IRemoteConfig;
class PlayerProfileStorage;
class PlayerProfilesStorage;

// Stores the profiles of the player and of others on this device, and publishes the player's own, one request at a
// time. A profile that could not be published is sent after the next start, as soon as there is a network.
class PlayerProfileClient : public BaseClient, public IPlayerProfileClient, public IClient {
public:
	PlayerProfileClient(DataPersistenceService& dataService, IPlayerProfileManager& playerProfileManager,
		const IRemoteConfig& remoteConfig)
		: dataService(dataService), playerProfileManager(playerProfileManager), remoteConfig(remoteConfig) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BaseResponse<bool>> PublishPlayerProfileAsync(
		const IPlayerProfile& playerProfile, CancellationToken cancellation) override;
	Task<FetchResponse> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation) override;
	void StoreCache(const IPlayerProfilesReader::Profiles& profiles) override;
	void StoreProfile(const IPlayerProfile& profile) override;
	bool hasUnpublishedEdits() const override;

private:
	bool isBlank() const;
	bool mayBeReplaced() const;
	void PurgeOutdatedProfiles();
	Task<> WaitToPublish(CancellationToken cancellation);
	// Also false when the platform does not answer.
	Task<bool> IsNeverPublished(CancellationToken cancellation);
	Task<BaseResponse<bool>> PublishStoredProfile(CancellationToken cancellation);
	Task<FetchResponse> FetchProfiles(std::vector<std::string> accountIds, CancellationToken cancellation);

	DataPersistenceService& dataService;
	IPlayerProfileManager& playerProfileManager;
	const IRemoteConfig& remoteConfig;
	std::shared_ptr<PlayerProfileStorage> playerProfileStorage;
	std::shared_ptr<PlayerProfilesStorage> playerProfilesStorage;
	// Incremented by each edit, to detect edits that are made while the profile is being published.
	std::uint64_t revision = 0;
};

} // namespace critters
