#pragma once

#include <memory>
#include <string>
#include <vector>

namespace velmora {
class IPlayerProfile;
}

namespace critters {

// Provides every account with a profile that can be shown.
class PlayerProfileHelper {
public:
	// Returns the profile if it belongs to the account, else a placeholder.
	static std::shared_ptr<IPlayerProfile> ValidProfile(const std::string& accountId,
		std::shared_ptr<IPlayerProfile> profile, const std::vector<std::string>& starterCritters);
};

} // namespace critters
