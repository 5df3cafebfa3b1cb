/*
 * Runs a clan service on its stored state: routes create and search clans, handle applications,
 * change levels and move ownership. Routes that change an existing clan reach it through ClanOf or
 * OwnedClanOf, which turn a wrong id or caller into an HTTP error before anything changes. The
 * owner is stored apart from the members, so counts, player listings and handovers treat the owner
 * separately. Replies about clans build on Summary, which joins the owner's fields with computed
 * values.
 */
#include "services/ClanService.h"

namespace {

using Fields = OrderedMap<std::string, JsonValue>;
using enum Application;

constexpr int MaxMembers = 30;
// A member's level is the one-based position in this list, so level 1 is Levels[0], "member", and
// level 3 is "coleader".
constexpr std::array Levels{"member", "elder", "coleader"};

JsonValue Json(const Fields& fields) { return ToJsonValue(fields); }
JsonValue Named(const std::string& id) { return Json({{"publicID", id}, {"name", id}}); }
std::string TextAt(const JsonValue& body, const char* member) { return FromJson<std::string>(body[member]); }

// Adds a route below the game's path, whose response body gets "success": true.
void AddRoute(
	Router& router, const char* method, const std::string& route, std::function<JsonValue(const Call&)> handle) {
	router.Add(method, "/games/{game}" + route, [handle](const Call& call) {
		JsonValue body = handle(call);
		body["success"] = true;
		return JsonResponse(body);
	});
}

void AddChange(Router& router, const char* method, const std::string& route, std::function<void(const Call&)> change) {
	AddRoute(router, method, route, [change](const Call& call) {
		change(call);
		return JsonValue::Object();
	});
}

// A pending or denied application is also an entry here, so a caller that needs a real member must
// check the application too.
LocalMembership& MemberOf(LocalClan& clan, const Call& call) {
	if (auto* member = clan.members.Find(TextAt(call.Body(), "playerPublicID"))) return *member;
	throw HttpError{404, "Membership was not found"};
}

// Starts at 1 for the owner, who has no entry, and adds approved members only: an owner with two
// approved members and one pending application gives 3.
int CountOf(const LocalClan& clan) {
	int count = 1;
	for (const auto& member : clan.members) count += member.value.application == Approved;
	return count;
}

} // namespace

void ClanService::AddRoutes(Router& router) {
	AddRoute(router, "GET", "", [](const Call&) {
		return Json(
			{{"maxMembers", MaxMembers}, {"membershipLevels", Json({{Levels[0], 1}, {Levels[1], 2}, {Levels[2], 3}})}});
	});
	AddChange(router, "PUT", "/players/{player}", [](const Call& call) { call.RequireOwn(call.Argument("player")); });
	AddRoute(router, "GET", "/players/{player}", [this](const Call& call) { return Player(call.Argument("player")); });
	AddChange(router, "POST", "/clans", [this](const Call& call) {
		const JsonValue fields = call.Body();
		call.RequireOwn(TextAt(fields, "ownerPublicID"));
		if (!state.TryAdd(TextAt(fields, "publicID"), {fields, call.playerId, {}}))
			throw HttpError{409, "The id is taken"};
	});
	AddRoute(router, "GET", "/clans/search", [this](const Call& call) {
		// Every name contains the empty string, so an empty term would match all clans.
		if (call.Parameter("term").empty()) throw HttpError{400, "A search term was not provided to find a clan."};
		return Search(call.Parameter("term"));
	});
	AddRoute(router, "GET", "/clans/{clan}", [this](const Call& call) { return Details(call); });
	AddChange(router, "PUT", "/clans/{clan}", [this](const Call& call) { OwnedClanOf(call).fields = call.Body(); });
	AddChange(router, "POST", "/clans/{clan}/leave", [this](const Call& call) { Leave(call); });
	AddChange(router, "POST", "/clans/{clan}/transfer-ownership", [this](const Call& call) {
		LocalClan& clan = OwnedClanOf(call);
		if (MemberOf(clan, call).application != Approved) throw HttpError{404, "Membership was not found"};
		// The new owner is recorded and then taken off the member list, while the caller, until
		// now the owner, joins it as an approved coleader, level 3. This keeps the owner out of
		// the members.
		clan.owner = TextAt(call.Body(), "playerPublicID");
		clan.members.Remove(clan.owner);
		clan.members.Set(call.playerId, {Approved, Levels.size(), {}});
	});
	AddMembershipRoutes(router);
	router.Add("POST", "/clans/games/{game}/recommend", [this](const Call&) {
		std::vector<JsonValue> clans;
		for (const auto& entry : state) {
			JsonValue& clan = clans.emplace_back(Summary(entry.key));
			// Both reads of the plain text happen before the assignment replaces it with an
			// object: "EU" becomes {"String": "EU", "Valid": true}, and an empty text has "Valid"
			// false.
			for (const char* member : {"region", "description"})
				clan[member] = Json({{"String", TextAt(clan, member)}, {"Valid", !TextAt(clan, member).empty()}});
		}
		return JsonResponse(Fields{{"clans", ToJsonValue(clans)}});
	});
}

void ClanService::AddMembershipRoutes(Router& router) {
	const std::string route = "/clans/{clan}/memberships/";
	AddRoute(router, "POST", route + "application", [this](const Call& call) { return Apply(call); });
	for (const auto& [verb, verdict] : {std::pair<std::string, Application>{"approve", Approved}, {"deny", Denied}}) {
		AddChange(router, "POST", route + "application/" + verb, [this, verb, verdict](const Call& call) {
			LocalMembership& member = MemberOf(OwnedClanOf(call), call);
			if (member.application != Pending)
				throw HttpError{409, "Cannot " + verb + " membership that was already approved or denied"};
			member.application = verdict;
		});
	}
	for (const auto& [verb, step] : {std::pair<std::string, int>{"promote", 1}, {"demote", -1}}) {
		AddChange(router, "POST", route + verb, [this, verb, step](const Call& call) {
			int& level = MemberOf(OwnedClanOf(call), call).level;
			// With three levels, promoting from 3 would give 4 and demoting from 1 would give 0.
			// Both are refused, so level - 1 stays a valid index into Levels.
			if (level + step < 1 || level + step > std::ssize(Levels))
				throw HttpError{409, "Cannot " + verb + " member that is already level " + std::to_string(level)};
			level += step;
		});
	}
	AddChange(router, "POST", route + "delete", [this](const Call& call) {
		const std::string member = TextAt(call.Body(), "playerPublicID");
		// Players may remove their own membership; removing someone else's takes the owner.
		LocalClan& clan = member == call.playerId ? ClanOf(call) : OwnedClanOf(call);
		if (!clan.members.Remove(member)) throw HttpError{404, "Membership was not found"};
	});
}

LocalClan& ClanService::ClanOf(const Call& call) {
	if (LocalClan* clan = state.Find(call.Argument("clan"))) return *clan;
	throw HttpError{404, "Clan was not found"};
}

LocalClan& ClanService::OwnedClanOf(const Call& call) {
	LocalClan& clan = ClanOf(call);
	if (clan.owner != call.playerId) throw HttpError{403, "The player doesn't own clan " + call.Argument("clan")};
	return clan;
}

JsonValue ClanService::Summary(const std::string& clanId) const {
	JsonValue summary = state.At(clanId).fields;
	// Set after the copy, so that the key and the computed count win over whatever the owner sent
	// under these names.
	summary["publicID"] = clanId;
	summary["membershipCount"] = CountOf(state.At(clanId));
	return summary;
}

JsonValue ClanService::Details(const Call& call) {
	const LocalClan& clan = ClanOf(call);
	// Groups the entries by application. Indexing a missing group creates an empty list, so the
	// roster and the pending list appear even without entries; denied ones are not returned.
	std::map<Application, std::vector<JsonValue>> members;
	for (const auto& [id, member] : clan.members)
		members[member.application].push_back(
			Json({{"level", Levels[member.level - 1]}, {"message", member.message}, {"player", Named(id)}}));
	JsonValue details = Summary(call.Argument("clan"));
	details["owner"] = Named(clan.owner);
	details["roster"] = ToJsonValue(members[Approved]);
	details["memberships"]["pendingApplications"] = ToJsonValue(members[Pending]);
	return details;
}

JsonValue ClanService::Player(const std::string& playerId) const {
	// Indexed by the value of Application, so the order must follow Pending, Approved, Denied.
	constexpr const char* ListOf[] = {"pendingApplications", "approved", "denied"};
	OrderedMap<std::string, std::vector<JsonValue>> clans;
	std::vector<JsonValue> memberships;
	for (const auto& [id, clan] : state) {
		if (clan.owner == playerId) {
			clans["owned"].push_back(Summary(id));
			memberships.push_back(Json({{"approved", true}, {"clan", Summary(id)}, {"level", "owner"}}));
		}
		const LocalMembership* member = clan.members.Find(playerId);
		if (!member) continue;
		clans[ListOf[static_cast<int>(member->application)]].push_back(Summary(id));
		memberships.push_back(
			Json({{"approved", member->application == Approved}, {"denied", member->application == Denied},
				{"clan", Summary(id)}, {"level", Levels[member->level - 1]}, {"message", member->message}}));
	}
	JsonValue player = Named(playerId);
	player["clans"] = ToJsonValue(clans);
	player["memberships"] = ToJsonValue(memberships);
	return player;
}

JsonValue ClanService::Search(const std::string& term) const {
	std::vector<JsonValue> clans;
	for (const auto& [id, clan] : state)
		if (TextAt(clan.fields, "name").contains(term)) clans.push_back(Summary(id));
	return Json({{"clans", ToJsonValue(clans)}});
}

JsonValue ClanService::Apply(const Call& call) {
	call.RequireOwn(TextAt(call.Body(), "playerPublicID"));
	LocalClan& clan = ClanOf(call);
	// Pending applications take up no place: the limit is reached with the owner and 29 approved
	// members.
	if (CountOf(clan) >= MaxMembers) throw HttpError{409, "The clan has reached max members"};
	const bool isApproved = FromJson<bool>(clan.fields["autoJoin"]);
	clan.members.Set(call.playerId, {isApproved ? Approved : Pending, 1, TextAt(call.Body(), "message")});
	return Json({{"approved", isApproved}});
}

// The owner leaves. The longest-standing member becomes the owner; a clan without members is deleted.
void ClanService::Leave(const Call& call) {
	LocalClan& clan = OwnedClanOf(call);
	for (const auto& [id, member] : clan.members) {
		if (member.application != Approved) continue;
		// The id is copied to the owner before the removal, which takes away the entry that id
		// refers to. Returning at once also keeps the loop from going on over a changed map.
		clan.owner = id;
		clan.members.Remove(clan.owner);
		return;
	}
	// Reached when no approved member is left, so pending applications disappear with the clan.
	state.Remove(call.Argument("clan"));
}
