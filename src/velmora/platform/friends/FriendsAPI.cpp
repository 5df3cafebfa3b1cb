#include "velmora/platform/friends/FriendsAPI.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

constexpr char ApiRoute[] = "/api/v1/";
constexpr char RelationshipsRoute[] = "relationships";

struct ListRelationshipsResponse : Paginated<Relationships> {
	void List(Members& m) {
		m("friends", items.friends)("incomingInvites", items.incoming)("outgoingInvites", items.outgoing);
		m("blocks", items.blocks)("nextCursor", nextCursor);
	}
};

} // namespace

FriendsAPI::FriendsAPI(std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IPlatformLogger> logger,
	Completion<> authenticated)
	: networking(std::move(networking)),
	  logger(std::move(logger)),
	  authenticated(std::move(authenticated)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::friendsHost)) {}

template<class T>
Task<Result<T>> FriendsAPI::Send(
	Operation operation, RequestBody body, HTTPMethod method, HttpFields query, std::string accountId) {
	// Without a host, the request fails at once, so there is no need to wait.
	if (!baseUrl.empty()) co_await authenticated;
	const int number = operation.isDone ? ++changes : changes;
	auto response = co_await networking->SendRequestAsync<T>({.method = method,
		.url = baseUrl + ApiRoute + operation.route,
		.body = body,
		.queryParams = query,
		.resource = accountId.empty() ? "" : baseUrl + ApiRoute + accountId,
		.shows = method == HTTPMethod::Get ? baseUrl + ApiRoute : "",
		.repetition = Repetition::IsHarmless});
	// The caller may be repeating a change that an earlier call has left open.
	const std::string change = operation.route + body.Write({});
	response.wasLost |= lostChanges.erase(change) > 0;
	// A web page has changed nothing; as a list, it is an empty one.
	bool isDone = !response.error && response.statusCode == 200 && (method == HTTPMethod::Get || !IsWebPage(response));
	if (!isDone && response.wasLost && operation.isDone && IsRefusal(response)) {
		const auto standing = co_await Look(accountId);
		if (standing && number == changes) { // else it may show a later change
			isDone = operation.isDone(*standing);
			response.wasLost = isDone; // a refusal is certain now
		}
	}
	if (isDone) {
		logger->LogInfo(std::string("[Friends] Successfully ") + operation.success);
		T answer = response.data.value_or(T());
		if constexpr (std::same_as<T, FriendshipStarted>) {
			// The players may be friends only since the attempt whose response was lost.
			if (response.wasLost && !answer.isFirstTime) answer = {.isFirstTime = true, .isUncertain = true};
		}
		co_return answer;
	}
	if (response.wasLost) lostChanges.insert(change);
	constexpr std::int32_t PreconditionFailed = 412;
	const auto failure = response.statusCode == PreconditionFailed
		? FailureWith(std::string("precondition failed") + response.doubt())
		: FailureOfStatus(response);
	const std::string line = std::string("[Friends] Failed to ") + operation.failure;
	logger->LogError(line.ends_with(": ") ? line + MessageOfFailure(failure) : line);
	co_return IsRefusal(response) ? std::make_exception_ptr(RefusedException(MessageOfFailure(failure))) : failure;
}

Task<std::optional<FriendsAPI::Standing>> FriendsAPI::Look(std::string accountId) {
	const auto isIn = [&](const auto& list) {
		return std::ranges::any_of(list, [&](const auto& each) { return each.accountId == accountId; });
	};
	Standing standing;
	HttpFields query;
	while (true) {
		const auto response = co_await networking->SendRequestAsync<ListRelationshipsResponse>(
			HTTPMethod::Get, baseUrl + ApiRoute + RelationshipsRoute, {}, {}, query);
		// ListAllRelationships takes a web page for an empty list.
		if (response.error || !response.data) co_return std::nullopt;
		const Relationships& page = response.data->items;
		standing.isFriend |= isIn(page.friends);
		standing.isInvited |= isIn(page.outgoing);
		standing.hasInvited |= isIn(page.incoming);
		standing.isBlocked |= isIn(page.blocks);
		if (response.data->nextCursor.empty()) co_return standing;
		query.Set("cursor", PercentEncoded(response.data->nextCursor));
	}
}

Task<Result<CreateTokenResponse>> FriendsAPI::CreateToken() {
	return Send<CreateTokenResponse>({"invites/token", "create invite token", "created invite token"}, {});
}

Task<Result<FriendshipStarted>> FriendsAPI::ClaimToken(const CreateTokenResponse& token) {
	return Send<FriendshipStarted>({"invites/token/claim", "claim invite token: ", "claimed invite token"}, token);
}

Task<Result<Paginated<Relationships>>> FriendsAPI::ListAllRelationships(std::string nextCursor) {
	HttpFields query;
	if (!nextCursor.empty()) query.Set("cursor", PercentEncoded(nextCursor));
	const auto page = co_await Send<ListRelationshipsResponse>(
		{RelationshipsRoute, "list all relationships", "listed all relationships"}, {}, HTTPMethod::Get, query);
	if (!page.IsSuccessful()) co_return page.exception();
	co_return Paginated<Relationships>(page.value());
}

template<class T>
Task<Result<T>> FriendsAPI::Change(Operation operation, const std::string& destinationAccountId) {
	JsonValue body;
	body["destinationAccountId"] = destinationAccountId;
	return Send<T>(operation, std::move(body), HTTPMethod::Post, {}, destinationAccountId);
}

Task<Result<FriendshipStarted>> FriendsAPI::AcceptRelationshipInvite(const std::string& destinationAccountId) {
	return Change<FriendshipStarted>({"invites/accept", "accept relationship invite: ", "accept relationship invite",
										 [](const Standing& other) { return other.isFriend; }},
		destinationAccountId);
}

Task<Result<>> FriendsAPI::ChangeRelationship(Operation operation, std::string destinationAccountId) {
	const auto changed = co_await Change<JsonValue>(operation, destinationAccountId);
	co_return changed.IsSuccessful() ? Result<>() : Result<>(changed.exception());
}

} // namespace velmora
