#pragma once

#include <cstdint>
#include <string>

namespace Velmora {

// Where to connect, and as whom. A connection is always MQTT 3.1.1 over TLS, with a clean session and without a will.
// The broker's certificate is validated against the system's trust store and the host name.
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

} // namespace Velmora
