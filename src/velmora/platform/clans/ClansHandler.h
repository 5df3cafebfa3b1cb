#pragma once

#include "velmora/platform/clans/ClanModels.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

#include <set>

namespace velmora {

// The REST client of the clans service and the clan recommendation service, for one game. It converts their JSON models
// to the public records. Failures are thrown as ClanException.
class ClansHandler : public Owned {
public:
	ClansHandler(std::shared_ptr<IPlatformNetworkingInternal> networkClient, const std::string& gameId);

	// Fetches the game's clan configuration, registers a new player, and returns the player's data.
	Task<ClanModels::Player> Initialize(std::string playerId);
	Task<ClanModels::Player> RetrievePlayer(std::string playerId);
	Task<std::vector<ClanMembership>> RetrievePlayerMemberships(std::string playerId);
	Task<std::vector<ClanMembershipRequest>> GetPlayerMembershipRequests(std::string playerId);

	// Always assigns a new id to the clan.
	Task<Clan> CreateClan(std::string playerId, Clan clan);
	Task<> UpdateClan(std::string playerId, Clan clan);
	Task<Clan> GetClanById(std::string clanId);
	Task<std::vector<ClanMembershipRequest>> GetClanMembershipRequests(std::string clanId);
	Task<std::vector<ClanSummary>> SearchClans(ClanQuery query);
	Task<std::vector<ClanSummary>> GetClanRecommendation(ClanRecommendationFilter filter);

	Task<JoinClanResult> JoinClan(
		std::string playerId, std::string clanId, std::string membershipLevel, std::string message);
	// Returns whether the player owned the clan.
	Task<bool> LeaveClan(std::string playerId, std::string clanId);
	// `change` is the last part of the route: "delete", "promote", "demote", "application/approve" or
	// "application/deny".
	Task<> ChangeMembership(std::string change, std::string requesterId, std::string clanId, std::string userId);
	Task<> TransferOwnership(std::string userId, std::string clanId);

private:
	template<class T = JsonValue>
	Task<T> Send(HTTPMethod method, std::string route, RequestBody body = {}, HttpFields query = {});
	// Whether the player's data show that a change was made. Asked when the service refuses a second request, since the
	// response to the first was lost.
	using Proof = std::function<bool(const ClanModels::Player&)>;
	// Without a proof, a second request would make the change again, as for a promotion.
	Task<PlatformNetworkResponse<JsonValue>> Change(
		std::string route, RequestBody body, std::string playerId, Proof isDone);
	ClanSummary SummaryOf(const ClanModels::ClanSummary& clan) const;
	ClanMember MemberOf(const ClanModels::RosterMembership& membership) const;

	std::shared_ptr<IPlatformNetworkingInternal> networkClient;
	std::string gameUrl;
	std::string recommendationUrl;
	ClanModels::GameClanConfig gameClanConfig;
	// Route and body of each change whose response was lost: the service may have made it.
	std::set<std::string> lostChanges;
	int changes = 0;
};

} // namespace velmora
