#pragma once

#include "services/chat/BrokerClient.h"
#include "services/chat/MqttBroker.h"

#include <thread>

class LocalServices;

// The stand-in for the chat's broker: a real one, tied to the auth and history services. Whoever registers there gets
// an account here, and what is said in a room goes into its history. Every player may enter every room, and nothing is
// moderated. Accounts outlast a restart, in the broker's folder.
class LocalChatBroker {
public:
	// Port 0 takes any free one.
	LocalChatBroker(LocalServices& services, const std::string& folder, std::uint16_t port = 0);
	~LocalChatBroker();

	std::uint16_t port() const { return broker.port(); }
	// What a client must trust, by the environment variable SSL_CERT_FILE.
	std::string caFile() const { return broker.caFile(); }

private:
	void WriteSecurityFile() const;
	void AddPlayer(const std::string& username, const std::string& password) const;
	void Archive(const std::stop_token& stop);

	LocalServices& services;
	MqttBroker broker;
	const std::string adminPassword; // new at each start
	std::optional<BrokerClient> listener;
	std::jthread archivist; // last, so that it is joined before the other fields go
};
