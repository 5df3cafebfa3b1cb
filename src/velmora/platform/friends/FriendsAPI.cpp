#include "velmora/platform/friends/FriendsAPI.h"

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora {

namespace {

struct ListRelationshipsResponse : Paginated<Relationships> {
	void List(Members& m) {
		m("friends", items.friends)("incomingInvites", items.incoming)("outgoingInvites", items.outgoing);
		m("blocks", items.blocks)("nextCursor", nextCursor);
	}
};

JsonValue BodyNaming(const std::string& destinationAccountId) {
	JsonValue body;
	body["destinationAccountId"] = destinationAccountId;
	return body;
}

} // namespace

FriendsAPI::FriendsAPI(std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IPlatformLogger> logger,
	Completion<> authenticated)
	: networking(std::move(networking)),
	  logger(std::move(logger)),
	  authenticated(std::move(authenticated)),
	  baseUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::friendsHost)) {}

template<class T>
Task<Result<T>> FriendsAPI::Send(Operation operation, RequestBody body, HTTPMethod method, HttpFields query) {
	// Without a host, the request fails at once, so there is no need to wait.
	if (!baseUrl.empty()) co_await authenticated;
	const auto response = co_await networking->SendRequestAsync<T>(
		method, baseUrl + "/api/v1/" + operation.route, {}, body, query);
	// A web page has changed nothing; as a list, it is an empty one.
	const bool isUsable = !response.error && response.statusCode == 200 &&
		(method == HTTPMethod::Get || !IsWebPage(response));
	if (isUsable || IsDoneAlready(response, {HttpStatus::PreconditionFailed})) {
		logger->LogInfo(std::string("[Friends] Successfully ") + operation.success);
		co_return response.data.value_or(T());
	}
	const auto failure = response.statusCode == HttpStatus::PreconditionFailed ? FailureWith("precondition failed")
																			   : FailureOfStatus(response.statusCode);
	const std::string line = std::string("[Friends] Failed to ") + operation.failure;
	logger->LogError(line.ends_with(": ") ? line + MessageOfFailure(failure) : line);
	co_return failure;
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
		{"relationships", "list all relationships", "listed all relationships"}, {}, HTTPMethod::Get, query);
	if (!page.IsSuccessful()) co_return page.exception();
	co_return Paginated<Relationships>(page.value());
}

Task<Result<FriendshipStarted>> FriendsAPI::AcceptRelationshipInvite(const std::string& destinationAccountId) {
	return Send<FriendshipStarted>({"invites/accept", "accept relationship invite: ", "accept relationship invite"},
		BodyNaming(destinationAccountId));
}

Task<Result<>> FriendsAPI::ChangeRelationship(Operation operation, std::string destinationAccountId) {
	const auto changed = co_await Send<JsonValue>(operation, BodyNaming(destinationAccountId));
	co_return changed.IsSuccessful() ? Result<>() : Result<>(changed.exception());
}

} // namespace velmora
