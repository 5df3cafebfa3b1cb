#pragma once

#include "services/chat/BrokerClient.h"
#include "services/chat/MqttBroker.h"

#include <thread>

class LocalServices;

// The stand-in for the chat's MQTT broker: a real broker, connected to the auth and history services. Registering with
// the auth service creates a broker account, and published messages are recorded in the room's history. Every player
// may join every room, and nothing is moderated. Accounts persist in the broker's folder.
class LocalChatBroker {
public:
	// Port 0 takes any free one.
	LocalChatBroker(LocalServices& services, const std::string& folder, std::uint16_t port = 0);
	~LocalChatBroker();

	std::uint16_t port() const { return broker.port(); }
	// The CA certificate that a client must trust, through the environment variable SSL_CERT_FILE.
	std::string caFile() const { return broker.caFile(); }

private:
	void WriteSecurityFile() const;
	void AddPlayer(const std::string& username, const std::string& password) const;
	void Archive(const std::stop_token& stop);

	LocalServices& services;
	MqttBroker broker;
	const std::string adminPassword; // new at each start
	std::optional<BrokerClient> listener;
	std::jthread archivist; // last, so that it is joined before the other fields are destroyed
};
