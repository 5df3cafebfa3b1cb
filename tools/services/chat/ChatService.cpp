#include "services/chat/ChatService.h"

#include "velmora/base/bytes/Hash.h"

namespace {

constexpr std::size_t MaxHistoryOfRoom = 1000;

struct RoomList {
	std::vector<std::string> rooms;
	std::int64_t expiresAt = 0;

	void List(Members& m) { m("rooms", rooms)("expiresAt", expiresAt); }
};

// Keeps secrets out of the state file.
std::string HashOf(const std::string& secret) { return HmacSha256Base64("chat", secret); }

ServerResponse Done() { return JsonResponse(JsonValue::Object()); }

} // namespace

// Public, because the chat does not wait for the player's authentication.
void ChatService::AddRoutes(Router& router) {
	const std::string player = "/api/v1/game/{gameId}/player/{playerId}";
	router.AddPublic("PUT", player + "/register", [this](const Call& call) { return Register(call); });
	router.AddPublic("PUT", player + "/authorize", [this](const Call& call) {
		ChatPlayer& managed = ManagedPlayer(call);
		const auto list = call.Body<RoomList>();
		for (const std::string& room : list.rooms) managed.rooms.Set(room, list.expiresAt);
		return Done();
	});
	router.AddPublic("PUT", player + "/unauthorize", [this](const Call& call) {
		ChatPlayer& managed = ManagedPlayer(call);
		const auto list = call.Body<RoomList>();
		for (const std::string& room : list.rooms) managed.rooms.Remove(room);
		return Done();
	});
	router.AddPublic("GET", "/v2/history/{topic...}", [this](const Call& call) { return History(call); });
}

void ChatService::AddSettings(JsonValue& settings, const std::string& url) const {
	settings["Chat"]["StagingBroker"] = "127.0.0.1";
	settings["Chat"]["StagingHistory"] = url;
	settings["Chat"]["StagingAuth"] = url;
}

void ChatService::SetServiceCredentials(const std::string& username, const std::string& password) {
	state.serviceHash = HashOf("Basic " + ToBase64(username + ":" + password));
}

void ChatService::AddToHistory(const std::string& topic, JsonValue entry) {
	if (!entry.IsObject()) throw JsonException("expected an object");
	entry["topic"] = topic;
	std::vector<JsonValue>& entries = state.history[topic];
	if (entries.size() == MaxHistoryOfRoom) entries.erase(entries.begin());
	entries.push_back(std::move(entry));
}

void ChatService::RequireService(const Call& call) const {
	if (HashOf(call.Header("Authorization")) != state.serviceHash) throw HttpError{401, "wrong service credentials"};
}

ChatPlayer& ChatService::ManagedPlayer(const Call& call) {
	RequireService(call);
	ChatPlayer* player = state.players.Find(call.Argument("playerId"));
	if (!player) throw HttpError{404, "no such player"};
	return *player;
}

ServerResponse ChatService::Register(const Call& call) {
	if (call.Header("Authorization").starts_with("Basic ")) RequireService(call);
	const std::string playerId = call.Argument("playerId");
	const std::string password = call.Body()["password"].AsText();
	const bool isNew = state.players.TryAdd(playerId, {HashOf(password), {}});
	if (makeAccount && FindPlayer(playerId)->passwordHash == HashOf(password))
		makeAccount(call.Argument("gameId") + ":" + playerId, password);
	if (!isNew) throw HttpError{409, "already registered"};
	return Done();
}

ServerResponse ChatService::History(const Call& call) const {
	const auto limit = Parse<std::int64_t>(call.Parameter("limit"));
	const std::string from = call.Parameter("from");
	const std::vector<JsonValue> entries = state.history.ValueOr(call.Argument("topic"), {});
	std::vector<JsonValue> page;
	for (auto entry = entries.rbegin(); entry != entries.rend() && std::ssize(page) < limit; ++entry) {
		if (from.empty() || (*entry)["timestamp"].AsInteger() <= Parse<std::int64_t>(from)) page.push_back(*entry);
	}
	return JsonResponse(page);
}
