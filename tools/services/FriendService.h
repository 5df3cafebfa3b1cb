#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

ENUM(Bond, None, Invited, Friend, Blocked);

// One direction of the relationship between two players.
struct Stance {
	Bond bond = Bond::None;
	DateTime since;
	bool wereFriends = false;

	void List(Members& m) { m("bond", bond).AsName()("since", since)("wereFriends", wereFriends); }
};

// The social graph and the open invitation tokens.
struct FriendState {
	OrderedMap<std::string, OrderedMap<std::string, Stance>> stances; // by source player, then by target player
	OrderedMap<std::string, std::string> tokens;                      // the inviting player, by token

	void List(Members& m) { m("stances", stances)("tokens", tokens); }
};

// The friends service: invitations, friendships and blocks. A request that conflicts with the current relationship
// fails with 412. Lists are not paginated.
class FriendService : public StatefulService<FriendState> {
public:
	void AddRoutes(Router& router) override;

private:
	Stance& Between(const std::string& who, const std::string& whom);
	void Change(const std::string& who, const std::string& whom, Bond from, Bond to);
	void Set(const std::string& who, const std::string& whom, Bond bond);
	ServerResponse Befriend(const std::string& one, const std::string& other);
	ServerResponse Relationships(const std::string& player);
};
