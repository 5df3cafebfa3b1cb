#include "game/profiles/PlayerProfileHelper.h"

#include "game/profiles/EnrichedPlayerProfile.h"

std::shared_ptr<Velmora::IPlayerProfile> PlayerProfileHelper::ValidProfile(const std::string& accountId,
	std::shared_ptr<Velmora::IPlayerProfile> profile, const std::vector<std::string>& starterCritters) {
	if (profile && profile->accountId() == accountId) return profile;
	return std::make_shared<EnrichedPlayerProfile>(accountId, starterCritters);
}
