#pragma once

#include "platform/core/PlatformError.h"
#include "platform/profiles/IPlayerProfile.h"

#include <functional>
#include <memory>
#include <vector>

namespace Velmora {

// The code 404 means that the player has published no profile.
using PlayerProfileError = PlatformError;

// The public profiles of all players, and the signed-in player's own. Each operation calls exactly one of its
// callbacks, once, on the main thread; before the player is authenticated it fails inside the call with the code 400.
class IPlayerProfileManager {
public:
	using Profiles = OrderedMap<std::string, std::shared_ptr<IPlayerProfile>>; // by account id
	using ProfileCallback = std::function<void(const std::shared_ptr<IPlayerProfile>&)>;
	using ProfilesCallback = std::function<void(const Profiles&)>;
	using ErrorCallback = std::function<void(const PlayerProfileError&)>;

	virtual ~IPlayerProfileManager() = default;
	// The own profile as last fetched or published on this device; empty when there was none.
	virtual std::shared_ptr<IPlayerProfile> playerProfile() const = 0;
	virtual void FetchPlayerProfile(ProfileCallback success, ErrorCallback error) = 0;
	// Accounts without a profile are left out.
	virtual void FetchPublicPlayerProfiles(
		const std::vector<std::string>& accountIds, ProfilesCallback success, ErrorCallback error) = 0;
	// Writes the player's account id into the given profile and keeps it as the own one, also when the request fails.
	virtual void PublishPlayerProfile(
		std::shared_ptr<IPlayerProfile> profile, ProfileCallback success, ErrorCallback error) = 0;
};

} // namespace Velmora
