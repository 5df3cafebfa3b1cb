/*
 * Passes a profile through only if it exists and carries the requested account id; otherwise
 * builds one whose name and avatar derive from that id.
 */
#include "game/profiles/PlayerProfileHelper.h"

#include "game/profiles/EnrichedPlayerProfile.h"

namespace critters {

std::shared_ptr<IPlayerProfile> PlayerProfileHelper::ValidProfile(const std::string& accountId,
	std::shared_ptr<IPlayerProfile> profile, const std::vector<std::string>& starterCritters) {
	if (profile && profile->accountId() == accountId) return profile;
	return std::make_shared<EnrichedPlayerProfile>(accountId, starterCritters);
}

} // namespace critters
