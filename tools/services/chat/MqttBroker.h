#pragma once

#include "velmora/base/json/Json.h"

// A real mosquitto broker as a child process, with TLS on the loopback. Its certificate is issued for 127.0.0.1 by a
// throwaway CA, which a client has to trust. Accounts and access control use the dynamic-security plugin, because the
// plain password file cannot hold a user name with ":". The destructor kills the process.
class MqttBroker {
public:
	// The broker's files go into the folder. Port 0 picks a free port; any other throws when it is in use.
	explicit MqttBroker(const std::string& folder, std::uint16_t port = 0);
	~MqttBroker() { Stop(); }
	MqttBroker(const MqttBroker&) = delete;
	MqttBroker& operator=(const MqttBroker&) = delete;

	std::uint16_t port() const { return port_; }
	std::string caFile() const { return PathOf("ca.pem"); }
	// The plugin's configuration. It must exist before Start, and the broker writes its own changes to it.
	std::string securityFile() const { return PathOf("security.json"); }
	// An entry for that file's list "clients".
	static JsonValue Account(const std::string& username, const std::string& password, const std::string& role);

	// Blocks until the broker accepts connections.
	void Start();
	// Kills the process, which drops all connections.
	void Stop();
	// Suspends the process: connections stay open, but nothing responds.
	void Freeze();
	// Generates <name>.pem and <name>.key and returns the certificate's path. Without further openssl arguments it is a
	// self-signed CA.
	std::string MakeCertificate(const std::string& name, std::vector<std::string> arguments = {}) const;

private:
	std::string PathOf(std::string_view name) const;

	const std::string folder;
	const std::uint16_t port_;
	int process = 0;
};
