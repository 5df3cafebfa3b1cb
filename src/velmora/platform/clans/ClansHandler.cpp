#include "velmora/platform/clans/ClansHandler.h"

#include "velmora/base/Guid.h"
#include "velmora/base/records/Record.h"
#include "velmora/platform/clans/ClanErrors.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

using Fields = OrderedMap<std::string, JsonValue>;

constexpr std::int32_t DefaultRecommendations = 20;

std::string ClanRoute(const std::string& clanId) {
	if (clanId.empty() || IsDotSegment(clanId))
		throw ClanException({ClanErrorType::Forbidden, "Clan has invalid identifier"});
	return "/clans/" + PathSegment(clanId);
}

std::string PlayerRoute(const std::string& playerId) {
	if (IsDotSegment(playerId)) throw ClanException({ClanErrorType::UserNotFound, "player was not found"});
	return "/players/" + PathSegment(playerId);
}

Fields WithClan(Fields fields, const std::string& ownerId, const Clan& clan) {
	const bool isPublic = clan.privacySettings == PrivacySettings::Public;
	fields.Set("name", clan.name);
	fields.Set("metadata", ToJsonValue(clan.metadata));
	fields.Set("ownerPublicID", ownerId);
	fields.Set("allowApplication", isPublic || clan.privacySettings == PrivacySettings::Private);
	fields.Set("autoJoin", isPublic);
	fields.Set("region", clan.region);
	fields.Set("description", clan.description);
	return fields;
}

bool SaysSuccess(const PlatformNetworkResponse<JsonValue>& response) {
	const JsonValue* success = response.data && response.data->IsObject() ? response.data->Find("success") : nullptr;
	return !response.error && success && *success == JsonValue(true);
}

bool Owns(const ClanModels::Player& player, const std::string& clanId) {
	return std::ranges::count(player.clans.owned, clanId, &ClanModels::Entity::publicID) > 0;
}

const ClanModels::Membership* MembershipOf(const ClanModels::Player& player, const std::string& clanId) {
	const auto found = std::ranges::find(
		player.memberships, clanId, [](const auto& membership) { return membership.clan.publicID; });
	return found == player.memberships.end() ? nullptr : &*found;
}

template<class T>
T ModelOf(const PlatformNetworkResponse<JsonValue>& response) {
	try {
		if (response.data) return FromJson<T>(*response.data);
	} catch (const JsonException&) {
		// Reported below, like a response without a body.
	}
	throw ClanException({ClanErrorType::ServerError, "Deserialization exception for request to Clans service"});
}

} // namespace

ClansHandler::ClansHandler(std::shared_ptr<IPlatformNetworkingInternal> networkClient, const std::string& gameId)
	: networkClient(std::move(networkClient)),
	  gameUrl(
		  PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::clansHost) + "/games/" + PathSegment(gameId)),
	  recommendationUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::clanRecommendationHost) +
		  "/clans/games/" + PathSegment(gameId) + "/recommend") {}

template<class T>
Task<T> ClansHandler::Send(HTTPMethod method, std::string route, RequestBody body, HttpFields query) {
	const auto response = co_await networkClient->SendRequestAsync<JsonValue>(method, gameUrl + route, {}, body, query);
	if (!SaysSuccess(response)) throw ClanException(ConvertResponseErrorToClansError(response));
	co_return ModelOf<T>(response);
}

Task<PlatformNetworkResponse<JsonValue>> ClansHandler::Change(
	std::string route, RequestBody body, std::string playerId, Proof isDone) {
	const int number = ++changes;
	auto response = co_await networkClient->SendRequestAsync<JsonValue>({.method = HTTPMethod::Post,
		.url = gameUrl + route,
		.body = body,
		.resource = playerId,
		.repetition = isDone ? Repetition::IsHarmless : Repetition::DoesItAgain});
	// The caller may be repeating a change that an earlier call has left open.
	const std::string change = route + body.Write({});
	response.wasLost |= isDone && lostChanges.erase(change) > 0;
	if (SaysSuccess(response)) co_return response;
	if (response.wasLost && isDone && IsRefusal(response)) {
		try {
			const ClanModels::Player player = co_await RetrievePlayer(playerId);
			const bool isLatest = number == changes; // else the player's data may show a later change
			if (isLatest && isDone(player)) co_return response;
			response.wasLost = !isLatest;
		} catch (const ClanException&) {
			// The outcome stays unknown.
		}
	}
	if (response.wasLost) lostChanges.insert(change);
	throw ClanException(ConvertResponseErrorToClansError(response));
}

Task<ClanModels::Player> ClansHandler::Initialize(std::string playerId) {
	gameClanConfig = co_await Send<ClanModels::GameClanConfig>(HTTPMethod::Get, "");
	// The response is not checked: if the registration failed, retrieving the player fails, too.
	const Fields player{{"name", playerId}, {"metadata", JsonValue::Object()}};
	co_await networkClient->SendRequestAsync<JsonValue>(HTTPMethod::Put, gameUrl + PlayerRoute(playerId), {}, player);
	co_return co_await RetrievePlayer(playerId);
}

Task<ClanModels::Player> ClansHandler::RetrievePlayer(std::string playerId) {
	co_return co_await Send<ClanModels::Player>(HTTPMethod::Get, PlayerRoute(playerId));
}

Task<std::vector<ClanMembership>> ClansHandler::RetrievePlayerMemberships(std::string playerId) {
	const ClanModels::Player player = co_await RetrievePlayer(playerId);
	std::vector<ClanMembership> memberships;
	for (const auto& membership : player.memberships)
		if (membership.approved && !membership.banned && !membership.denied)
			memberships.push_back(membership.ToEntity());
	co_return memberships;
}

Task<std::vector<ClanMembershipRequest>> ClansHandler::GetPlayerMembershipRequests(std::string playerId) {
	const ClanModels::Player player = co_await RetrievePlayer(playerId);
	std::vector<ClanMembershipRequest> requests;
	for (const auto& membership : player.memberships) {
		if (!membership.approved && !membership.banned && !membership.denied)
			requests.push_back({membership.clan.publicID, membership.message, player.publicID, player.name});
	}
	co_return requests;
}

Task<Clan> ClansHandler::CreateClan(std::string playerId, Clan clan) {
	const Clan created{Guid::New().ToText(), clan.name, clan.privacySettings, clan.metadata, clan.region,
		clan.description, gameClanConfig.maxMembers, 0, playerId};
	co_await Change("/clans", WithClan({{"publicID", created.id}}, playerId, clan), playerId,
		[&](const auto& player) { return Owns(player, created.id); });
	co_return created;
}

Task<> ClansHandler::UpdateClan(std::string playerId, Clan clan) {
	co_await Send(HTTPMethod::Put, ClanRoute(clan.id), WithClan({}, playerId, clan));
}

Task<Clan> ClansHandler::GetClanById(std::string clanId) {
	const auto found = co_await Send<ClanModels::GetClanByIdResponse>(HTTPMethod::Get, ClanRoute(clanId));
	Clan clan{found.publicID, found.name, found.privacySettings(), found.metadata, found.region, found.description,
		gameClanConfig.maxMembers, found.membershipCount, found.owner.publicID, found.owner.name};
	clan.roster.push_back({0, "Owner", clan.ownerID, clan.ownerName});
	for (const auto& membership : found.roster) clan.roster.push_back(MemberOf(membership));
	co_return clan;
}

ClanMember ClansHandler::MemberOf(const ClanModels::RosterMembership& membership) const {
	const auto& player = membership.player;
	ClanMember member{
		gameClanConfig.membershipLevels.ValueOr(membership.level, 0), membership.level, player.publicID, player.name};
	if (player.approver) {
		member.approverID = player.approver->publicID;
		member.approverName = player.approver->name;
	}
	return member;
}

Task<std::vector<ClanMembershipRequest>> ClansHandler::GetClanMembershipRequests(std::string clanId) {
	const auto clan = co_await Send<ClanModels::GetClanByIdResponse>(HTTPMethod::Get, ClanRoute(clanId));
	std::vector<ClanMembershipRequest> requests;
	for (const auto& pending : clan.memberships.pendingApplications)
		requests.push_back(
			{pending.publicID.value_or(clanId), pending.message, pending.player.publicID, pending.player.name});
	co_return requests;
}

ClanSummary ClansHandler::SummaryOf(const ClanModels::ClanSummary& clan) const {
	return {clan.publicID, clan.name, clan.membershipCount, "", "", clan.privacySettings(), clan.metadata,
		gameClanConfig.maxMembers};
}

Task<std::vector<ClanSummary>> ClansHandler::SearchClans(ClanQuery query) {
	const HttpFields term{{"term", PercentEncoded(query.name)}};
	const auto found = co_await Send<ClanModels::SearchClansResponse>(HTTPMethod::Get, "/clans/search", {}, term);
	std::vector<ClanSummary> summaries;
	for (const auto& clan : found.clans) summaries.push_back(SummaryOf(clan));
	co_return summaries;
}

Task<std::vector<ClanSummary>> ClansHandler::GetClanRecommendation(ClanRecommendationFilter filter) {
	Fields body{{"clanMaxPlayers", gameClanConfig.maxMembers}};
	if (!filter.region.empty()) body.Set("region", filter.region);
	if (!filter.description.empty()) body.Set("description", filter.description);
	body.Set("size", filter.maxResults >= 1 ? filter.maxResults : DefaultRecommendations);
	const HttpFields query{{"type", "search"}, {"simulation", "false"}, {"sync", "true"}, {"force", "true"}};
	const auto response = co_await networkClient->SendRequestAsync<JsonValue>({.method = HTTPMethod::Post,
		.url = recommendationUrl,
		.body = body,
		.queryParams = query,
		.repetition = Repetition::IsHarmless});
	if (response.statusCode != 200) throw ClanException(ConvertRecommendationResponseErrorToClansError(response));
	std::vector<ClanSummary> summaries;
	for (const auto& clan : ModelOf<ClanModels::ClanRecommendationResponse>(response).clans) {
		ClanSummary& summary = summaries.emplace_back(SummaryOf(clan));
		summary.region = clan.region.value();
		summary.description = clan.description.value();
	}
	co_return summaries;
}

Task<JoinClanResult> ClansHandler::JoinClan(
	std::string playerId, std::string clanId, std::string membershipLevel, std::string message) {
	const Fields body{{"level", membershipLevel}, {"playerPublicID", playerId}, {"message", message}};
	std::optional<bool> isApproved;
	const auto response = co_await Change(
		ClanRoute(clanId) + "/memberships/application", body, playerId, [&](const auto& player) {
			const auto* membership = MembershipOf(player, clanId);
			if (membership && !membership->denied && !membership->banned) isApproved = membership->approved;
			return isApproved.has_value();
		});
	if (!isApproved) isApproved = ModelOf<ClanModels::JoinClanResponse>(response).approved;
	co_return *isApproved ? JoinClanResult::Approved : JoinClanResult::PendingApproval;
}

Task<bool> ClansHandler::LeaveClan(std::string playerId, std::string clanId) {
	const std::string route = ClanRoute(clanId) + "/leave";
	const ClanModels::Player player = co_await RetrievePlayer(playerId);
	// Who has left without a response owns nothing any more.
	const bool hasLeft = lostChanges.contains(route) && !MembershipOf(player, clanId);
	const bool isOwner = hasLeft || Owns(player, clanId);
	if (isOwner)
		co_await Change(route, {}, playerId, [&](const auto& player) { return !Owns(player, clanId); });
	else
		co_await ChangeMembership("delete", playerId, clanId, playerId);
	co_return isOwner;
}

Task<> ClansHandler::ChangeMembership(
	std::string change, std::string requesterId, std::string clanId, std::string userId) {
	const Fields body{{"playerPublicID", userId}, {"requestorPublicID", requesterId}};
	Proof isDone = [&](const auto& player) {
		const auto* membership = MembershipOf(player, clanId);
		if (change == "delete") return !membership;
		return membership && (change == "application/approve" ? membership->approved : membership->denied);
	};
	if (change == "promote" || change == "demote") isDone = nullptr;
	co_await Change(ClanRoute(clanId) + "/memberships/" + change, body, userId, isDone);
}

Task<> ClansHandler::TransferOwnership(std::string userId, std::string clanId) {
	const Fields body{{"playerPublicID", userId}};
	co_await Change(ClanRoute(clanId) + "/transfer-ownership", body, userId,
		[&](const auto& player) { return Owns(player, clanId); });
}

} // namespace velmora
