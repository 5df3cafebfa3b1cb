#include "velmora/platform/clans/ClansProvider.h"

#include "velmora/platform/clans/ClanErrors.h"

namespace velmora {

template<class T>
Task<T> ClansProvider::ReportFailure(ClansAnalytics::Event event, Task<T> request) {
	try {
		co_return co_await request;
	} catch (const ClanException& failure) {
		analytics.Send(event, failure.error);
		throw;
	}
}

Task<> ClansProvider::Report(ClansAnalytics::Event event, Task<> request) {
	co_await ReportFailure(event, std::move(request));
	analytics.Send(event);
}

Task<> ClansProvider::Initialize(std::string playerId) {
	if (!playerId.empty() && cache_.player.publicID == playerId) co_return;
	try {
		cache_.player = co_await ReportFailure(ClansAnalytics::PlayerSync(playerId), handler->Initialize(playerId));
	} catch (const ClanException& failure) {
		throw ClanException({failure.error.error,
			"failed initializing clans from backend service. Please, check your internet connection, required for "
			"initializing Clans: " +
				failure.error.reason});
	}
	OrderedMap<std::string, std::string> clanNames;
	for (const auto* clans : {&cache_.player.clans.approved, &cache_.player.clans.owned})
		for (const auto& clan : *clans) clanNames.TryAdd(clan.publicID, clan.name);
	analytics.Send(ClansAnalytics::PlayerSync(playerId, clanNames));
}

Task<Clan> ClansProvider::CreateClan(std::string playerId, Clan clan) {
	clan.id = {};
	clan.ownerID = playerId;
	const Clan created = co_await ReportFailure(
		ClansAnalytics::ClanChange("ClanCreated", clan), handler->CreateClan(playerId, clan));
	analytics.Send(ClansAnalytics::ClanChange("ClanCreated", created));
	co_return created;
}

Task<> ClansProvider::UpdateClan(std::string playerId, Clan clan) {
	return Report(ClansAnalytics::ClanChange("ClanUpdated", clan), handler->UpdateClan(playerId, clan));
}

Task<JoinClanResult> ClansProvider::JoinClan(
	std::string playerId, std::string clanId, std::string membershipLevel, std::string message) {
	const auto event = ClansAnalytics::MemberChange(
		"MembershipRequested", clanId, playerId, {{"membershipLevel", membershipLevel}, {"message", message}});
	const JoinClanResult result = co_await ReportFailure(
		event, handler->JoinClan(playerId, clanId, membershipLevel, message));
	analytics.Send(event);
	co_return result;
}

Task<> ClansProvider::LeaveClan(std::string playerId, std::string clanId) {
	const auto event = ClansAnalytics::MemberChange("MemberLeftClan", clanId, playerId);
	const bool wasOwner = co_await ReportFailure(event, handler->LeaveClan(playerId, clanId));
	analytics.Send(event);
	if (wasOwner) analytics.Send(ClansAnalytics::OwnershipTransfer(clanId, "", playerId));
}

Task<> ClansProvider::ChangeMembership(
	MembershipChange change, std::string requesterId, std::string clanId, std::string userId) {
	AnalyticsParameters further{{"requesterId", requesterId}};
	if (change.hasLevels) {
		further.Set("currentLevel", "");
		further.Set("previousLevel", "");
	}
	return Report(ClansAnalytics::MemberChange(change.action, clanId, userId, further),
		handler->ChangeMembership(change.route, requesterId, clanId, userId));
}

Task<> ClansProvider::TransferOwnership(std::string requesterId, std::string userId, std::string clanId) {
	return Report(
		ClansAnalytics::OwnershipTransfer(clanId, userId, requesterId), handler->TransferOwnership(userId, clanId));
}

} // namespace velmora
