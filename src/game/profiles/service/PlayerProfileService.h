#pragma once

#include "game/profiles/IPlayerProfilesReader.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <memory>
#include <string>
#include <vector>

namespace velmora {
class IPlayerProfileManager;
}

namespace critters {

class IEquipmentsReader;
class IPlayerProfileClient;
class IPlayerProfileWriter;
class IPlayerProfilesWriter;
class IRosterReader;
class IWalletReader;
class MetadataPatch;

// Keeps the player's public profile stored and published, and fetches those of others for the leaderboards. Once per
// session, when there is a network, it fetches the player's own profile and adds current statistics to it. From then
// on, each edit is published. Failures are only logged and never restart the game.
class PlayerProfileService : public BaseService, public IInitializableFeature {
public:
	using MetadataPatches = std::vector<std::shared_ptr<MetadataPatch>>;

	// The patches are applied in the order in which they are registered.
	PlayerProfileService(ServiceContext& context, IPlayerProfileClient& playerProfileClient,
		IPlayerProfileWriter& profileCache, IPlayerProfilesWriter& profilesCache,
		IPlayerProfileManager& playerProfileManager, IWalletReader& wallet, IRosterReader& roster,
		IEquipmentsReader& equipments, MetadataPatches metadataPatches)
		: BaseService("PlayerProfileService", context),
		  playerProfileClient(playerProfileClient),
		  profileCache(profileCache),
		  profilesCache(profilesCache),
		  playerProfileManager(playerProfileManager),
		  wallet(wallet),
		  roster(roster),
		  equipments(equipments),
		  metadataPatches(std::move(metadataPatches)) {}

	void Initialize() override;

	// Fetches the profiles that are missing or outdated, and returns all that are cached. Throws
	// PlatformRequestException.
	Task<IPlayerProfilesReader::Profiles> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation);
	// Fetches the player's own profile into its cache, and returns that. Null without a network. Throws
	// PlatformRequestException, also when no profile has ever been published.
	Task<const IPlayerProfile*> FetchMyPlayerProfileAsync(CancellationToken cancellation);
	// Stores the player's profile, and publishes it unless there is no network for several seconds.
	Task<> PublishPlayerProfile(CancellationToken cancellation);

private:
	Task<> LoadAndPrepare();
	void OnProfileChanged();
	void MigratePlayerProfile();
	IPlayerProfile::Metadata CollectFigures();

	IPlayerProfileClient& playerProfileClient;
	IPlayerProfileWriter& profileCache;
	IPlayerProfilesWriter& profilesCache;
	IPlayerProfileManager& playerProfileManager;
	IWalletReader& wallet;
	IRosterReader& roster;
	IEquipmentsReader& equipments;
	const MetadataPatches metadataPatches;
	bool publishesChanges = false;
	bool isAdoptingFetchedProfile = false;
};

} // namespace critters
