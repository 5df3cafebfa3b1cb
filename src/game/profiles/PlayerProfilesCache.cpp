/*
 * Stores the fetched profiles of other players and tells which ones need fetching again. SetCache
 * has to run before Set, which uses the player's own id to skip that profile and the starter
 * critters to fill gaps.
 */
#include "game/profiles/PlayerProfilesCache.h"

#include "game/data/GameViewConfigs.h"
#include "game/data/IRemoteConfig.h"
#include "game/profiles/IPlayerProfilesReader.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

std::vector<std::string> PlayerProfilesCache::GetMissingAndOutdated(
	const std::vector<std::string>& accountIds, DateTime now) const {
	std::vector<std::string> wanted = accountIds;
	// Drops the ids with a current profile and keeps the order of the rest. With a TTL of 60, a
	// profile aged exactly 60 seconds is still current; at 61 it is wanted again.
	std::erase_if(wanted, [&](const std::string& accountId) {
		const auto profile = Get(accountId);
		return profile && !profile->IsOutdated(now, remoteConfig.gameViewConfigs().profileTtlInSeconds);
	});
	return wanted;
}

IPlayerProfilesReader::Profiles PlayerProfilesCache::GetMany(const std::vector<std::string>& accountIds) const {
	Profiles found;
	for (const std::string& accountId : accountIds) {
		if (auto profile = Get(accountId)) found.Set(accountId, std::move(profile));
	}
	return found;
}

void PlayerProfilesCache::SetCache(
	std::string myAccountId, std::vector<std::string> starterCritters, const PlayerProfilesStorage& storage) {
	myAccountId_ = std::move(myAccountId);
	starterCritters_ = std::move(starterCritters);
	profiles_ = storage.profiles;
}

void PlayerProfilesCache::Set(const FetchedProfiles& profiles) {
	for (const auto& [accountId, profile] : profiles) {
		// A null profile leaves the one already cached in place.
		if (!profile || accountId == myAccountId_) continue;
		// The new object is stamped with the current time, which restarts its TTL.
		profiles_.Set(accountId, std::make_shared<EnrichedPlayerProfile>(*profile, starterCritters_));
	}
}

} // namespace critters
