#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/friends/IFriendsService.h"

#include <set>

namespace velmora {

// An invite token. Used as response, as request body to claim the invite, and as payload of the invite link.
struct CreateTokenResponse {
	std::string token{};

	void List(Members& m) { m("token", token); }
};

// The REST client of the friends service. Requests wait until the player is authenticated. Only status 200 counts as
// success. Results are logged.
class FriendsAPI : public Owned {
public:
	// In which of the player's lists another one stands.
	struct Standing {
		bool isFriend = false;
		bool isInvited = false;
		bool hasInvited = false;
		bool isBlocked = false;
	};
	// A route, with the log messages for failure and success.
	struct Operation {
		const char* route;
		const char* failure;
		const char* success;
		// Changes only: whether it was made, as seen from how the other player stands. Asked when the service refuses a
		// second request, since the response to the first was lost.
		bool (*isDone)(const Standing& other) = nullptr;
	};

	FriendsAPI(std::shared_ptr<IPlatformNetworkingInternal> networking, std::shared_ptr<IPlatformLogger> logger,
		Completion<> authenticated);

	Task<Result<CreateTokenResponse>> CreateToken();
	Task<Result<FriendshipStarted>> ClaimToken(const CreateTokenResponse& token);
	Task<Result<Paginated<Relationships>>> ListAllRelationships(std::string nextCursor);
	Task<Result<FriendshipStarted>> AcceptRelationshipInvite(const std::string& destinationAccountId);
	// For all operations with an empty response.
	Task<Result<>> ChangeRelationship(Operation operation, std::string destinationAccountId);

private:
	// `accountId` is the other player.
	template<class T>
	Task<Result<T>> Send(Operation operation, RequestBody body, HTTPMethod method = HTTPMethod::Post,
		HttpFields query = {}, std::string accountId = {});
	// Empty if the service does not tell.
	Task<std::optional<Standing>> Look(std::string accountId);
	template<class T>
	Task<Result<T>> Change(Operation operation, const std::string& destinationAccountId);

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformLogger> logger;
	Completion<> authenticated;
	// Route and body of each change whose response was lost: the service may have made it.
	std::set<std::string> lostChanges;
	std::string baseUrl;
	int changes = 0;
};

} // namespace velmora
