#pragma once

#include "game/profiles/IPlayerProfilesReader.h"

#include <memory>
#include <string>
#include <vector>

namespace velmora {
class IPlayerProfile;
}

namespace critters {

class PlayerProfilesStorage;

// Changes the cached profiles of other players.
class IPlayerProfilesWriter : public IPlayerProfilesReader {
public:
	using FetchedProfiles = OrderedMap<std::string, std::shared_ptr<IPlayerProfile>>; // by account id

	// Players without an avatar get one of the starter critters.
	virtual void SetCache(
		std::string myAccountId, std::vector<std::string> starterCritters, const PlayerProfilesStorage& storage) = 0;
	// Skips the player's own profile.
	virtual void Set(const FetchedProfiles& profiles) = 0;
};

} // namespace critters
