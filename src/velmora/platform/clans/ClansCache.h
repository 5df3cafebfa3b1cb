#pragma once

#include "velmora/platform/clans/ClanModels.h"

namespace velmora {

// The signed-in player's clans as of the last player sync. Joining or leaving a clan does not update it; query the
// service instead.
class ClansCache {
public:
	ClanModels::Player player;

	// Leaves out clans without a membership record, which is possible for owned clans.
	std::vector<ClanMembership> GetOwnedClans() const { return MembershipsOf(player.clans.owned); }
	std::vector<ClanMembership> GetClans() const { return MembershipsOf(player.clans.approved); }
	// Also true for clans that the player only applied to, or that rejected the player.
	bool IsMember(const std::string& clanPublicId) const { return Find(clanPublicId) != nullptr; }
	bool IsOwner(const std::string& clanPublicId) const;
	std::optional<std::string> GetLevel(const std::string& clanPublicId) const;

private:
	const ClanModels::Membership* Find(const std::string& clanPublicId) const;
	std::vector<ClanMembership> MembershipsOf(const std::vector<ClanModels::Entity>& clans) const;
};

} // namespace velmora
