#pragma once

#include <cstdint>
#include <string>

namespace velmora {

// Broker address and credentials. Connections always use MQTT 3.1.1 over TLS with a clean session and no last will. The
// broker's certificate is verified against the system's trust store.
struct MqttOptions {
	std::string host;
	std::int32_t port = 0;
	std::string clientId;
	std::string username;
	std::string password;
	std::int32_t keepAliveInSeconds = 15;
	double timeoutInSeconds = 100; // for the connection and for each operation

	bool operator==(const MqttOptions&) const = default;
};

} // namespace velmora
