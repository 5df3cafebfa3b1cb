#pragma once

#include "velmora/platform/clans/ClansAnalytics.h"
#include "velmora/platform/clans/ClansCache.h"
#include "velmora/platform/clans/ClansHandler.h"

namespace velmora {

// Runs the operations that change clans and reports their outcome to analytics before returning. Failures are thrown as
// ClanException.
class ClansProvider : public Owned {
public:
	struct MembershipChange {
		const char* route;
		const char* action;
		bool hasLevels = false;
	};
	static constexpr MembershipChange PromoteMember{"promote", "MemberPromoted", true};
	static constexpr MembershipChange DemoteMember{"demote", "MemberDemoted", true};
	static constexpr MembershipChange RemoveMember{"delete", "MemberRemoved", false};
	static constexpr MembershipChange ApproveMembership{"application/approve", "MembershipApproved", false};
	static constexpr MembershipChange DenyMembership{"application/deny", "MembershipDenied", false};

	ClansProvider(std::shared_ptr<ClansHandler> handler, ClansAnalytics analytics)
		: handler(std::move(handler)), analytics(std::move(analytics)) {}

	// Syncs the player's clans into the cache, once per player.
	Task<> Initialize(std::string playerId);
	const ClansCache& cache() const { return cache_; }

	Task<Clan> CreateClan(std::string playerId, Clan clan);
	Task<> UpdateClan(std::string playerId, Clan clan);
	Task<JoinClanResult> JoinClan(
		std::string playerId, std::string clanId, std::string membershipLevel, std::string message);
	Task<> LeaveClan(std::string playerId, std::string clanId);
	Task<> ChangeMembership(MembershipChange change, std::string requesterId, std::string clanId, std::string userId);
	Task<> TransferOwnership(std::string requesterId, std::string userId, std::string clanId);

private:
	template<class T>
	Task<T> ReportFailure(ClansAnalytics::Event event, Task<T> request);
	Task<> Report(ClansAnalytics::Event event, Task<> request);

	std::shared_ptr<ClansHandler> handler;
	ClansAnalytics analytics;
	ClansCache cache_;
};

} // namespace velmora
