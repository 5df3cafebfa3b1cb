#include "velmora/platform/leaderboards/StrovaApi.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/leaderboards/ILeaderboard.h"
#include "velmora/platform/leaderboards/LeaderboardException.h"

namespace velmora::Leaderboards {

namespace {

constexpr std::int32_t BadGateway = 502;

template<class Reply>
Result<Reply> HandlePlatformNetworkResponse(const PlatformNetworkResponse<Reply>& response, std::string reason = {}) {
	const std::exception_ptr& inner = response.deserializationException;
	if (response.error && response.wasLost)
		return LeaderboardException::Unknown(response.error->message, response.statusCode, inner);
	// Something between us and the service, such as a sign-in to the network, cannot tell that an entity is missing: a
	// game would take the player for a new one, and replace the best score. The service's own 404 may have any body.
	if (IsWebPage(response) && (response.statusCode == 200 || response.statusCode == 404))
		return LeaderboardException::Unknown(WebPageReceived, BadGateway, inner);
	if (response.statusCode == 200 && !response.data)
		return LeaderboardException::Unknown("The response cannot be read", BadGateway, inner);
	switch (response.statusCode) {
	case 200: return *response.data;
	case 400: return LeaderboardException::BadRequest();
	case 401: return LeaderboardException::Unauthorized(inner);
	case 404: return LeaderboardException::NotFound(inner);
	case 500: return LeaderboardException::InternalServerError(inner);
	}
	if (response.error) reason += response.error->message;
	return LeaderboardException::Unknown(reason, response.statusCode, inner);
}

} // namespace

StrovaApi::StrovaApi(std::shared_ptr<IPlatformNetworkingInternal> networking, Completion<> authenticated)
	: networking(std::move(networking)),
	  authenticated(std::move(authenticated)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::leaderboardsHost)) {}

Task<Result<StrovaResponse>> StrovaApi::GetMemberScoreAndRank(std::string leaderboardId, std::string entityId) {
	return GetMultipleMembersScoreAndRank(std::move(leaderboardId), {std::move(entityId)});
}

Task<Result<StrovaResponse>> StrovaApi::GetMultipleMembersScoreAndRank(
	std::string leaderboardId, std::vector<std::string> entityIds) {
	for (std::string& id : entityIds) id = PercentEncoded(id);
	return GetRequest(leaderboardId, UrlOf({leaderboardId, "members"}), {{"ids", Join(entityIds, ",")}});
}

Task<Result<StrovaResponse>> StrovaApi::GetMembersAroundMember(
	std::string leaderboardId, std::string entityId, std::int32_t pageSize) {
	return GetRequest(
		leaderboardId, UrlOf({leaderboardId, "members", entityId, "around"}), {{"pageSize", ToText(pageSize)}});
}

Task<Result<StrovaResponse>> StrovaApi::GetTopNMembers(std::string leaderboardId, std::int32_t pageSize) {
	constexpr const char* firstPage = "1";
	return GetRequest(leaderboardId, UrlOf({leaderboardId, "top", firstPage}), {{"pageSize", ToText(pageSize)}});
}

Task<Result<StrovaUpsertScoreResponse>> StrovaApi::UpsertScore(
	std::string leaderboardId, std::string entityId, std::int64_t score, std::int32_t scoreTtlInSeconds) {
	const std::optional<std::string> url = UrlOf({leaderboardId, "members", entityId, "score"});
	if (!url) co_return LeaderboardException::BadRequest();
	HttpFields query;
	if (scoreTtlInSeconds != NoExpiry) query.Set("scoreTTL", ToText(scoreTtlInSeconds));
	co_await PassGate();
	co_return HandlePlatformNetworkResponse(co_await networking->SendRequestAsync<StrovaUpsertScoreResponse>(
		HTTPMethod::Put, *url, {}, StrovaMemberBody{score}, std::move(query)));
}

Task<Result<StrovaResponse>> StrovaApi::GetRequest(
	std::string leaderboardId, std::optional<std::string> url, HttpFields query) {
	if (!url) co_return LeaderboardException::BadRequest();
	co_await PassGate();
	const auto response = co_await networking->SendRequestAsync<StrovaResponse>({.method = HTTPMethod::Get,
		.url = *url,
		.queryParams = std::move(query),
		.shows = *UrlOf({leaderboardId, "members"})});
	co_return HandlePlatformNetworkResponse(response, (response.data ? response.data->reason : "") + "\n");
}

Task<> StrovaApi::PassGate() {
	// Without a host, the request fails at once, so there is no need to wait.
	if (!baseUrl.empty()) co_await authenticated;
}

std::optional<std::string> StrovaApi::UrlOf(std::initializer_list<std::string_view> segments) const {
	std::string url = baseUrl + "/l";
	for (const std::string_view segment : segments) {
		if (IsDotSegment(segment)) return std::nullopt;
		url += "/" + PathSegment(segment);
	}
	return url;
}

} // namespace velmora::Leaderboards
