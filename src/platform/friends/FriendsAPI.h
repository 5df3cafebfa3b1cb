#pragma once

#include "platform/core/logging/IPlatformLogger.h"
#include "platform/core/networking/IPlatformNetworkingInternal.h"
#include "platform/friends/IFriendsService.h"

namespace Velmora {

// An invite token: the body that claims it, the response that brings it, and the payload of its link.
struct CreateTokenResponse {
	std::string token{};

	void List(Members& m) { m("token", token); }
};

// The REST client of the friends service. Each request waits at a gate that opens with the player's authentication,
// counts only the status 200 as success, and logs its outcome.
class FriendsAPI : public Owned {
public:
	// A route, and how the log words its two outcomes.
	struct Operation {
		const char* route;
		const char* failure;
		const char* success;
	};

	FriendsAPI(std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IPlatformLogger> logger,
		Completion<> authenticated);

	Task<Result<CreateTokenResponse>> CreateToken();
	Task<Result<FriendshipStarted>> ClaimToken(const CreateTokenResponse& token);
	Task<Result<Paginated<Relationships>>> ListAllRelationships(std::string nextCursor);
	Task<Result<FriendshipStarted>> AcceptRelationshipInvite(const std::string& destinationAccountId);
	// The operations whose response says nothing.
	Task<Result<>> ChangeRelationship(Operation operation, std::string destinationAccountId);

private:
	template<class T>
	Task<Result<T>> Send(
		Operation operation, RequestBody body, HTTPMethod method = HTTPMethod::Post, HttpFields query = {});

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformLogger> logger;
	Completion<> authenticated;
	std::string baseUrl;
};

} // namespace Velmora
