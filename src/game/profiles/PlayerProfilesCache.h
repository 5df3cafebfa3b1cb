#pragma once

#include "game/profiles/EnrichedPlayerProfile.h"
#include "game/profiles/IPlayerProfilesWriter.h"
#include "game/requests/BaseCache.h"
#include "game/save/storages/PlayerProfilesStorage.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class IRemoteConfig;

// The cache of other players' profiles, which are fetched for the leaderboards. A profile is outdated after the
// configured time to live (TTL), but is still shown until a newer one arrives.
class PlayerProfilesCache : public BaseCache, public IPlayerProfilesWriter {
public:
	explicit PlayerProfilesCache(const IRemoteConfig& remoteConfig) : remoteConfig(remoteConfig) {}

	const Profiles& cachedProfiles() const override { return profiles_; }
	std::vector<std::string> GetMissingAndOutdated(
		const std::vector<std::string>& accountIds, DateTime now) const override;
	// Null when the profile is not cached.
	std::shared_ptr<EnrichedPlayerProfile> Get(const std::string& accountId) const {
		return profiles_.ValueOr(accountId, nullptr);
	}
	Profiles GetMany(const std::vector<std::string>& accountIds) const;

	void SetCache(std::string myAccountId, std::vector<std::string> starterCritters,
		const PlayerProfilesStorage& storage) override;
	void Set(const FetchedProfiles& profiles) override;

private:
	const IRemoteConfig& remoteConfig;
	Profiles profiles_;
	std::string myAccountId_;
	std::vector<std::string> starterCritters_;
};

} // namespace critters
