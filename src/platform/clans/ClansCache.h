#pragma once

#include "platform/clans/ClanModels.h"

namespace Velmora {

// The signed-in player as the last player sync found them. Nothing else updates it: after joining or leaving a clan,
// ask the service.
class ClansCache {
public:
	ClanModels::Player player;

	// A clan without a membership record, as an owned one may be, is left out.
	std::vector<ClanMembership> GetOwnedClans() const { return MembershipsOf(player.clans.owned); }
	std::vector<ClanMembership> GetClans() const { return MembershipsOf(player.clans.approved); }
	// Also true for a clan that the player only applied to, or was turned away from.
	bool IsMember(const std::string& clanPublicId) const { return Find(clanPublicId) != nullptr; }
	bool IsOwner(const std::string& clanPublicId) const;
	std::optional<std::string> GetLevel(const std::string& clanPublicId) const;

private:
	const ClanModels::Membership* Find(const std::string& clanPublicId) const;
	std::vector<ClanMembership> MembershipsOf(const std::vector<ClanModels::Entity>& clans) const;
};

} // namespace Velmora
