#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

ENUM(Application, Pending, Approved, Denied);

// A player's membership of a clan, or the application for it.
struct LocalMembership {
	Application application{};
	int level = 1;
	std::string message;

	void List(Members& m) { m("application", application).AsName()("level", level)("message", message); }
};

// The stored state of one clan. The owner is not among the members.
struct LocalClan {
	JsonValue fields; // as the owner sent them
	std::string owner;
	OrderedMap<std::string, LocalMembership> members;

	void List(Members& m) { m("fields", fields)("owner", owner)("members", members); }
};

// The clans service and its recommendations. A clan holds 30 players; its members are "member", "elder" or "coleader",
// and only its owner may approve, promote or remove them. A player's name is their id.
class ClanService : public StatefulService<OrderedMap<std::string, LocalClan>> {
public:
	void AddRoutes(Router& router) override;

private:
	void AddMembershipRoutes(Router& router);
	LocalClan& ClanOf(const Call& call);
	LocalClan& OwnedClanOf(const Call& call);
	JsonValue Summary(const std::string& clanId) const;
	JsonValue Details(const Call& call);
	JsonValue Player(const std::string& playerId) const;
	JsonValue Search(const std::string& term) const;
	JsonValue Apply(const Call& call);
	void Leave(const Call& call);
};
