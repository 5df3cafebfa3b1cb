#pragma once

#include "game/profiles/IPlayerProfilesReader.h"

#include <memory>
#include <string>
#include <vector>

class PlayerProfilesStorage;
namespace Velmora {
class IPlayerProfile;
} // namespace Velmora

// Changes the cached profiles of other players.
class IPlayerProfilesWriter : public IPlayerProfilesReader {
public:
	using FetchedProfiles = OrderedMap<std::string, std::shared_ptr<Velmora::IPlayerProfile>>; // by account id

	// Players without an avatar get one of the starter critters.
	virtual void SetCache(
		std::string myAccountId, std::vector<std::string> starterCritters, const PlayerProfilesStorage& storage) = 0;
	// Skips the player's own profile.
	virtual void Set(const FetchedProfiles& profiles) = 0;
};
