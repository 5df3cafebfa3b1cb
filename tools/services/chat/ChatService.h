#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// A registered chat user and the rooms that they are authorized for.
struct ChatPlayer {
	std::string passwordHash;
	OrderedMap<std::string, std::int64_t> rooms; // with the expiry of each authorization

	void List(Members& m) { m("passwordHash", passwordHash)("rooms", rooms); }
};

// The stored state of the chat's services. Secrets are stored only as hashes.
struct ChatState {
	std::string serviceHash; // of the service's "Authorization" header; empty: management routes refuse everybody
	OrderedMap<std::string, ChatPlayer> players;
	OrderedMap<std::string, std::vector<JsonValue>> history; // by topic, oldest first

	void List(Members& m) { m("serviceHash", serviceHash)("players", players)("history", history); }
};

// The chat's auth and history services. History is returned newest first, from the given timestamp backwards. The
// broker is a separate process: LocalChatBroker records the history from it and creates the players' accounts in it.
class ChatService : public StatefulService<ChatState> {
public:
	using AccountMaker = std::function<void(const std::string& username, const std::string& password)>;

	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	void SetServiceCredentials(const std::string& username, const std::string& password);
	// The callback runs for each registration that has the player's correct password.
	void SetAccountMaker(AccountMaker maker) { makeAccount = std::move(maker); }
	// Throws JsonException when the entry is no object.
	void AddToHistory(const std::string& topic, JsonValue entry);
	const ChatPlayer* FindPlayer(const std::string& playerId) const { return state.players.Find(playerId); }

private:
	void RequireService(const Call& call) const;
	ChatPlayer& ManagedPlayer(const Call& call);
	ServerResponse Register(const Call& call);
	ServerResponse History(const Call& call) const;

	AccountMaker makeAccount;
};
