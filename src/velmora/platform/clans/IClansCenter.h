#pragma once

#include "velmora/platform/clans/ClanRecords.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/IPlatformService.h"

#include <functional>
#include <memory>
#include <optional>

namespace velmora {

// Clans and their members. Operations act on behalf of the signed-in player and, until the platform is disposed, call
// exactly one of their callbacks. The service checks permissions. isInitialized is true once the player's clans have
// been synced. Main thread only.
class IClansCenter : public IPlatformService {
public:
	using OnFailure = Callback<ClanError>;

	virtual void CreateClan(const Clan& clan, Callback<Clan> onSuccess, OnFailure onFailure) = 0;
	virtual void UpdateClan(const Clan& clan, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void GetClanById(const std::string& clanId, Callback<Clan> onSuccess, OnFailure onFailure) = 0;
	virtual void SearchClans(
		const ClanQuery& query, Callback<std::vector<ClanSummary>> onSuccess, OnFailure onFailure) = 0;
	virtual void JoinClan(const std::string& clanId, const std::string& membershipLevel, const std::string& message,
		Callback<JoinClanResult> onSuccess, OnFailure onFailure) = 0;
	virtual void LeaveClan(const std::string& clanId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void PromoteMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void DemoteMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void RemoveMember(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void ApproveMembership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void DenyMembership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void TransferOwnership(
		const std::string& clanId, const std::string& userId, Callback<> onSuccess, OnFailure onFailure) = 0;
	virtual void GetClanMembershipRequests(
		const std::string& clanId, Callback<std::vector<ClanMembershipRequest>> onSuccess, OnFailure onFailure) = 0;
	// Also of the clans that the player owns.
	virtual void GetPlayerMemberships(
		const std::string& playerId, Callback<std::vector<ClanMembership>> onSuccess, OnFailure onFailure) = 0;
	virtual void GetPlayerMembershipRequests(
		const std::string& playerId, Callback<std::vector<ClanMembershipRequest>> onSuccess, OnFailure onFailure) = 0;
	virtual void GetClanRecommendation(
		const ClanRecommendationFilter& filter, Callback<std::vector<ClanSummary>> onSuccess, OnFailure onFailure) = 0;
};

struct ClansOptions {
	// Called after every player sync, with either the clans service or the error.
	std::function<void(const std::shared_ptr<IClansCenter>& clans, const std::optional<ClanError>& error)>
		initialized{};
};

} // namespace velmora
