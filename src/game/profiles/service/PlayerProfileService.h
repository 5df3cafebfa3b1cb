#pragma once

#include "engine/tasks/Cancellation.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "platform/profiles/IPlayerProfile.h"

#include <memory>
#include <string>
#include <vector>

class IEquipmentsReader;
class IPlayerProfileClient;
class IPlayerProfileWriter;
class IPlayerProfilesWriter;
class IRosterReader;
class IWalletReader;
class MetadataPatch;
namespace Velmora {
class IPlayerProfileManager;
} // namespace Velmora

// Keeps the player's public profile stored and published, and fetches those of others for the leaderboards. Once in a
// run, when the network is there, it fetches the own profile and writes the player's figures into it; from then on each
// edit is published. All of it is best effort: no failure restarts the game.
class PlayerProfileService : public BaseService, public IInitializableFeature {
public:
	using MetadataPatches = std::vector<std::shared_ptr<MetadataPatch>>;

	// The patches apply in the order in which they are registered.
	PlayerProfileService(ServiceContext& context, IPlayerProfileClient& playerProfileClient,
		IPlayerProfileWriter& profileCache, IPlayerProfilesWriter& profilesCache,
		Velmora::IPlayerProfileManager& playerProfileManager, IWalletReader& wallet, IRosterReader& roster,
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

	// Fetches those that are missing or outdated, and gives all that are cached. Throws PlatformRequestException.
	Task<IPlayerProfilesReader::Profiles> FetchPublicPlayerProfilesAsync(
		std::vector<std::string> accountIds, CancellationToken cancellation);
	// Loads the own profile into its cache and gives that; null without the network. Throws PlatformRequestException,
	// also when none was ever published.
	Task<const Velmora::IPlayerProfile*> FetchMyPlayerProfileAsync(CancellationToken cancellation);
	// Stores the own profile, and publishes it unless the network stays away for some seconds.
	Task<> PublishPlayerProfile(CancellationToken cancellation);

private:
	Task<> LoadAndPrepare();
	void OnProfileChanged();
	void MigratePlayerProfile();
	Velmora::IPlayerProfile::Metadata CollectFigures();

	IPlayerProfileClient& playerProfileClient;
	IPlayerProfileWriter& profileCache;
	IPlayerProfilesWriter& profilesCache;
	Velmora::IPlayerProfileManager& playerProfileManager;
	IWalletReader& wallet;
	IRosterReader& roster;
	IEquipmentsReader& equipments;
	const MetadataPatches metadataPatches;
	bool publishesChanges = false;
	bool isAdoptingFetchedProfile = false;
};
