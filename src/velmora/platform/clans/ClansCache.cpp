/*
 * Answers questions about the player's clans by searching the lists of the last sync for a clan
 * id. Ownership comes from the list of owned clans, levels and details from the membership
 * records.
 */
#include "velmora/platform/clans/ClansCache.h"

namespace velmora {

bool ClansCache::IsOwner(const std::string& clanPublicId) const {
	return std::ranges::count(player.clans.owned, clanPublicId, &ClanModels::Entity::publicID) > 0;
}

std::optional<std::string> ClansCache::GetLevel(const std::string& clanPublicId) const {
	const auto* membership = Find(clanPublicId);
	return membership ? std::optional(membership->level) : std::nullopt;
}

// The result points into player.memberships, so it must not be kept across a change of `player`.
const ClanModels::Membership* ClansCache::Find(const std::string& clanPublicId) const {
	for (const auto& membership : player.memberships)
		if (membership.clan.publicID == clanPublicId) return &membership;
	return nullptr;
}

std::vector<ClanMembership> ClansCache::MembershipsOf(const std::vector<ClanModels::Entity>& clans) const {
	std::vector<ClanMembership> memberships;
	for (const auto& clan : clans)
		if (const auto* membership = Find(clan.publicID)) memberships.push_back(membership->ToEntity());
	return memberships;
}

} // namespace velmora
