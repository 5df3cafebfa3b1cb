#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/friends/FriendshipStarted.h"

namespace velmora {

struct Friend {
	std::string accountId{};
	DateTime since{};

	void List(Members& m) { m("accountId", accountId)("since", since); }
};

struct Invite {
	std::string accountId{};

	void List(Members& m) { m("accountId", accountId); }
};

using Block = Friend;

struct Relationships {
	std::vector<Friend> friends;
	std::vector<Invite> outgoing;
	std::vector<Invite> incoming;
	std::vector<Block> blocks;

	void List(Members& m) { m("friends", friends)("outgoing", outgoing)("incoming", incoming)("blocks", blocks); }
};

template<class T>
struct Paginated {
	T items;
	std::string nextCursor; // empty on the last page

	void List(Members& m) { m("items", items)("nextCursor", nextCursor); }
};

struct FriendsOptions {
	// Called after the player opened an invite link. While the service cannot answer, only the first failure is
	// reported, and then its answer.
	Callback<Result<FriendshipStarted>> onInviteClaimed{};
};

// The player's friends, invites and blocked players. Operations wait until the player is authenticated. Nothing is
// cached. A successful response that cannot be read, such as the web page of a hotel's network, counts as an empty
// list. Main thread only.
class IFriendsService {
public:
	virtual ~IFriendsService() = default;
	// Creates an invite link. Whoever opens it becomes a friend of this player.
	virtual Task<Result<std::string>> GenerateInviteLink(bool copyToClipboard = true) = 0;
	virtual Task<Result<Paginated<Relationships>>> ListAllRelationships(std::string nextCursor = {}) = 0;
	virtual Task<Result<FriendshipStarted>> AcceptRelationshipInvite(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> CreateRelationshipInvite(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> CancelRelationshipInvite(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> RejectRelationshipInvite(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> DestroyFriendRelationship(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> CreateBlockRelationship(const std::string& destinationAccountId) = 0;
	virtual Task<Result<>> DestroyBlockRelationship(const std::string& destinationAccountId) = 0;
};

} // namespace velmora
