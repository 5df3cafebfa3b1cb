/*
 * Connects a real MQTT broker process to the chat's services. The constructor writes the broker's
 * security file, starts the process, subscribes to the room topics and hands ChatService a
 * callback. From then on, registrations go through AddPlayer, while a background thread passes
 * published messages to the history.
 */
#include "services/chat/LocalChatBroker.h"

#include "services/LocalServices.h"
#include "services/chat/ChatService.h"
#include "velmora/base/Guid.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"

namespace {

// Cannot collide with a player's user name, which always contains a ":".
constexpr const char* Admin = "admin";
const std::string ControlTopic = "$CONTROL/dynamic-security/v1";

constexpr const char* Rights = R"({
	"defaultACLAccess": {"publishClientSend": false, "publishClientReceive": true, "subscribe": false, "unsubscribe": true},
	"roles": [
		{"rolename": "player", "acls": [
			{"acltype": "publishClientSend", "topic": "chat/#", "allow": true},
			{"acltype": "subscribePattern", "topic": "chat/#", "allow": true}]},
		{"rolename": "admin", "acls": [
			{"acltype": "publishClientSend", "topic": "$CONTROL/#", "allow": true},
			{"acltype": "publishClientReceive", "topic": "$CONTROL/#", "allow": true},
			{"acltype": "subscribePattern", "topic": "$CONTROL/#", "allow": true},
			{"acltype": "subscribePattern", "topic": "chat/#", "allow": true}]}]})";

} // namespace

LocalChatBroker::LocalChatBroker(LocalServices& services, const std::string& folder, std::uint16_t port)
	: services(services), broker(folder, port), adminPassword(Guid::New().ToText()) {
	// The order matters: the plugin's file must exist before Start, and Start returns only once
	// the listener can connect.
	WriteSecurityFile();
	broker.Start();
	listener.emplace(broker, Admin, adminPassword, "chat/#");
	archivist = std::jthread(
		[this](const std::stop_token& stop) { Log::Guard("keeping the chat's history", [&] { Archive(stop); }); });
	// Last, because the destructor, which clears the callback, does not run when an earlier step
	// throws.
	services.Get<ChatService>()->SetAccountMaker(std::bind_front(&LocalChatBroker::AddPlayer, this));
}

// The callback holds a pointer to this object, so it is cleared before the fields are destroyed.
LocalChatBroker::~LocalChatBroker() { services.Get<ChatService>()->SetAccountMaker({}); }

void LocalChatBroker::WriteSecurityFile() const {
	JsonValue security = JsonValue::Parse(Rights);
	security["clients"].Add(MqttBroker::Account(Admin, adminPassword, "admin"));
	if (Files::Exists(broker.securityFile())) {
		const JsonValue earlier = JsonValue::Parse(Files::ReadAllText(broker.securityFile()));
		for (const JsonValue& account : earlier["clients"].items()) {
			// Player accounts are carried over. The old admin entry is dropped, because its
			// password belongs to the previous start.
			if (account["username"] != JsonValue(Admin)) security["clients"].Add(account);
		}
	}
	Files::WriteAllText(broker.securityFile(), security.Write(JsonStyle::Indented));
}

// Waits for the broker's response, so that the player can connect as soon as the registration returns. One of the two
// commands always fails, which is harmless: the account is either new or exists already.
void LocalChatBroker::AddPlayer(const std::string& username, const std::string& password) const {
	JsonValue request;
	// For a known user name the first command replaces the password and the second fails; for a
	// new one it is the other way round.
	for (const char* name : {"setClientPassword", "createClient"}) {
		JsonValue command = JsonValue::Parse(R"({"roles": [{"rolename": "player"}]})");
		command["command"] = name;
		command["username"] = username;
		command["password"] = password;
		request["commands"].Add(command);
	}
	// Uses a connection of its own, because the archivist's thread is polling the listener
	// meanwhile.
	BrokerClient(broker, Admin, adminPassword, ControlTopic + "/response").Ask({ControlTopic, request.Write()});
}

void LocalChatBroker::Archive(const std::stop_token& stop) {
	while (!stop.stop_requested()) {
		// A stop request is noticed only between two polls.
		const auto message = listener->Poll();
		if (!message) continue;
		try {
			services.Get<ChatService>()->AddToHistory(message->topic, JsonValue::Parse(message->payload));
		} catch (const JsonException&) {
			// Clients can publish any payload; only JSON objects go into the history.
		}
	}
}
