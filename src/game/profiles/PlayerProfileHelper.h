#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Velmora {
class IPlayerProfile;
}

// Gives every account a profile that can be shown.
class PlayerProfileHelper {
public:
	// The profile if it is this account's, else a stand-in.
	static std::shared_ptr<Velmora::IPlayerProfile> ValidProfile(const std::string& accountId,
		std::shared_ptr<Velmora::IPlayerProfile> profile, const std::vector<std::string>& starterCritters);
};
