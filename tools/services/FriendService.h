#pragma once

#include "base/collections/OrderedMap.h"
#include "base/time/DateTime.h"
#include "services/LocalService.h"

ENUM(Bond, None, Invited, Friend, Blocked);

// How one player stands towards another.
struct Stance {
	Bond bond = Bond::None;
	DateTime since;
	bool wereFriends = false;

	void List(Members& m) { m("bond", bond).AsName()("since", since)("wereFriends", wereFriends); }
};

struct FriendState {
	OrderedMap<std::string, OrderedMap<std::string, Stance>> stances; // by who, then towards whom
	OrderedMap<std::string, std::string> tokens;                      // who made each

	void List(Members& m) { m("stances", stances)("tokens", tokens); }
};

// The friends service. What does not fit the present relationship is refused with 412. All fits on one page.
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
