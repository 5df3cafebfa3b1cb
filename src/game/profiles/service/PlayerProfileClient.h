#pragma once

#include "game/profiles/IPlayerProfilesReader.h"
#include "game/profiles/service/IPlayerProfileClient.h"
#include "game/requests/BaseClient.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "platform/profiles/IPlayerProfile.h"

#include <memory>
#include <string>
#include <vector>

class DataPersistenceService;
class IRemoteConfig;
class PlayerProfileStorage;
class PlayerProfilesStorage;
namespace Velmora {
class IPlayerProfileManager;
} // namespace Velmora

// Keeps the player's own profile and those of others on this device, and publishes the own one, one request at a time.
// A profile that was left unpublished is sent at the next start, as soon as the network allows.
class PlayerProfileClient : public BaseClient, public IPlayerProfileClient, public IClient {
public:
	PlayerProfileClient(DataPersistenceService& dataService, Velmora::IPlayerProfileManager& playerProfileManager,
		const IRemoteConfig& remoteConfig)
		: dataService(dataService), playerProfileManager(playerProfileManager), remoteConfig(remoteConfig) {}

	Task<> Initialize(CancellationToken cancellation) override;
	Task<BaseResponse<bool>> PublishPlayerProfileAsync(
		const Velmora::IPlayerProfile& playerProfile, CancellationToken cancellation) override;
	Task<FetchResponse> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation) override;
	void StoreCache(const IPlayerProfilesReader::Profiles& profiles) override;
	void StoreProfile(const Velmora::IPlayerProfile& profile) override;
	bool hasUnpublishedName() const override;

private:
	void PurgeOutdatedProfiles();
	Task<> WaitToPublish(CancellationToken cancellation);
	// False as well when the platform cannot tell.
	Task<bool> IsNeverPublished(CancellationToken cancellation);
	Task<BaseResponse<bool>> PublishStoredProfile(CancellationToken cancellation);
	Task<FetchResponse> FetchProfiles(std::vector<std::string> accountIds, CancellationToken cancellation);

	DataPersistenceService& dataService;
	Velmora::IPlayerProfileManager& playerProfileManager;
	const IRemoteConfig& remoteConfig;
	std::shared_ptr<PlayerProfileStorage> playerProfileStorage;
	std::shared_ptr<PlayerProfilesStorage> playerProfilesStorage;
	// Of the stored profile: an edit made during a request must not be taken for published.
	std::uint64_t revision = 0;
};
