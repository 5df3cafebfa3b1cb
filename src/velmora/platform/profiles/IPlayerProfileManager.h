#pragma once

#include "velmora/platform/core/PlatformError.h"
#include "velmora/platform/profiles/IPlayerProfile.h"

#include <functional>
#include <memory>
#include <vector>

namespace velmora {

// errorCode 404: the player has not published a profile.
using PlayerProfileError = PlatformError;

// Reads the public profiles of players and publishes the signed-in player's own. Until the platform is disposed, each
// call runs exactly one of its callbacks on the main thread. Before the player is authenticated, calls fail immediately
// with errorCode 400.
class IPlayerProfileManager {
public:
	using Profiles = OrderedMap<std::string, std::shared_ptr<IPlayerProfile>>; // by account id
	using ProfileCallback = std::function<void(const std::shared_ptr<IPlayerProfile>&)>;
	using ProfilesCallback = std::function<void(const Profiles&)>;
	using ErrorCallback = std::function<void(const PlayerProfileError&)>;

	virtual ~IPlayerProfileManager() = default;
	// The player's own profile as last fetched or published on this device, or null.
	virtual std::shared_ptr<IPlayerProfile> playerProfile() const = 0;
	virtual void FetchPlayerProfile(ProfileCallback success, ErrorCallback error) = 0;
	// The result leaves out accounts without a profile.
	virtual void FetchPublicPlayerProfiles(
		const std::vector<std::string>& accountIds, ProfilesCallback success, ErrorCallback error) = 0;
	// Sets the profile's account id. The profile becomes the new value of playerProfile(), even if the request fails.
	virtual void PublishPlayerProfile(
		std::shared_ptr<IPlayerProfile> profile, ProfileCallback success, ErrorCallback error) = 0;
};

} // namespace velmora
