/*
 * Keeps relationships as one-way stances, what one player holds towards another, and lets the
 * routes move them between bonds. An invitation is only the inviter's stance, a friendship is the
 * same bond in both directions, and a block belongs to the one who set it. Change demands a given
 * bond and answers 412 otherwise, while Set overwrites. Both go through Between, which looks up or
 * creates the stance.
 */
#include "services/FriendService.h"

#include "velmora/base/Guid.h"

namespace {

using Names = OrderedMap<std::string, std::string>;

std::string OtherOf(const Call& call) { return call.Body<Names>().ValueOr("destinationAccountId", ""); }

} // namespace

void FriendService::AddRoutes(Router& router) {
	using enum Bond;
	using Player = const std::string&;
	const auto addChange = [&](const std::string& route, std::function<void(Player me, Player other)> change) {
		router.Add("POST", "/api/v1/" + route, [change](const Call& call) {
			change(call.playerId, OtherOf(call));
			return JsonResponse(JsonValue::Object());
		});
	};
	addChange("invites/create", [this](Player me, Player other) {
		if (Between(other, me).bond == Blocked) throw HttpError{412, "blocked"};
		Change(me, other, None, Invited);
	});
	addChange("invites/cancel", [this](Player me, Player other) { Change(me, other, Invited, None); });
	// The arguments are swapped because the invitation is stored as the other player's stance.
	addChange("invites/reject", [this](Player me, Player other) { Change(other, me, Invited, None); });
	addChange("friends/destroy", [this](Player me, Player other) {
		Change(me, other, Friend, None);
		Set(other, me, None);
	});
	addChange("blocks/create", [this](Player me, Player other) {
		Set(me, other, Blocked);
		// Clears the other player's invitation or friendship, but keeps a block of their own.
		if (Between(other, me).bond != Blocked) Set(other, me, None);
	});
	addChange("blocks/destroy", [this](Player me, Player other) { Change(me, other, Blocked, None); });
	router.Add("POST", "/api/v1/invites/accept", [this](const Call& call) {
		// Fails with 412 unless the other player has invited the caller, since Befriend itself
		// asks for no invitation.
		Change(OtherOf(call), call.playerId, Invited, None);
		return Befriend(call.playerId, OtherOf(call));
	});
	router.Add("POST", "/api/v1/invites/token", [this](const Call& call) {
		const std::string token = Guid::New().ToText();
		state.tokens.Set(token, call.playerId);
		return JsonResponse(Names{{"token", token}});
	});
	router.Add("POST", "/api/v1/invites/token/claim", [this](const Call& call) {
		const std::string* inviter = state.tokens.Find(call.Body<Names>().ValueOr("token", ""));
		if (!inviter) throw HttpError{404, "no such token"};
		return Befriend(call.playerId, *inviter);
	});
	router.Add("GET", "/api/v1/relationships", [this](const Call& call) { return Relationships(call.playerId); });
}

Stance& FriendService::Between(const std::string& who, const std::string& whom) {
	// Refused before the lookup, which would otherwise create an entry. A request without
	// "destinationAccountId" arrives here with an empty id.
	if (who == whom || who.empty() || whom.empty()) throw HttpError{400, "name another player"};
	return state.stances[who][whom];
}

void FriendService::Change(const std::string& who, const std::string& whom, Bond from, Bond to) {
	if (Between(who, whom).bond != from) throw HttpError{412, "the players stand otherwise"};
	Set(who, whom, to);
}

void FriendService::Set(const std::string& who, const std::string& whom, Bond bond) {
	Stance& stance = Between(who, whom);
	// wereFriends is read from the old stance and, once true, stays true through later bonds.
	stance = {bond, DateTime::UtcNow(), stance.wereFriends || bond == Bond::Friend};
}

ServerResponse FriendService::Befriend(const std::string& one, const std::string& other) {
	if (Between(one, other).bond == Bond::Blocked || Between(other, one).bond == Bond::Blocked)
		throw HttpError{412, "blocked"};
	JsonValue body;
	// Must be read before Set marks the pair as friends. When a friendship is ended and made
	// again, this gives false.
	body["firstTime"] = !Between(one, other).wereFriends;
	Set(one, other, Bond::Friend);
	Set(other, one, Bond::Friend);
	return JsonResponse(body);
}

ServerResponse FriendService::Relationships(const std::string& player) {
	// Indexed by Bond. None has no list, and the condition below skips it before the null name is
	// used.
	constexpr const char* ListOf[] = {nullptr, "outgoingInvites", "friends", "blocks"};
	OrderedMap<std::string, std::vector<Names>> lists;
	for (const auto& [who, stances] : state.stances) {
		for (const auto& [whom, stance] : stances) {
			if (whom == player && stance.bond == Bond::Invited)
				lists["incomingInvites"].push_back({{"accountId", who}});
			if (who == player && stance.bond != Bond::None)
				lists[ListOf[static_cast<int>(stance.bond)]].push_back(
					{{"accountId", whom}, {"since", stance.since.ToText()}});
		}
	}
	return JsonResponse(lists);
}
