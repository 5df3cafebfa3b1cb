#pragma once

#include "base/json/Json.h"

// A real mosquitto broker as a child process, with TLS on the loopback. Its certificate names 127.0.0.1 and comes from
// a throw-away CA, which a client has to trust. Accounts and their rights are those of the dynamic-security plugin,
// since the plain password file cannot hold a user name with ":". The process ends with this object.
class MqttBroker {
public:
	// Its files go into this folder. Port 0 takes any free one; another throws when it is taken.
	explicit MqttBroker(const std::string& folder, std::uint16_t port = 0);
	~MqttBroker() { Stop(); }
	MqttBroker(const MqttBroker&) = delete;
	MqttBroker& operator=(const MqttBroker&) = delete;

	std::uint16_t port() const { return port_; }
	std::string caFile() const { return PathOf("ca.pem"); }
	// The plugin's JSON. It must exist at the start, and the broker writes its own changes there.
	std::string securityFile() const { return PathOf("security.json"); }
	// An entry for that file's list "clients".
	static JsonValue Account(const std::string& username, const std::string& password, const std::string& role);

	// Returns when it listens.
	void Start();
	// Cuts all connections.
	void Stop();
	// It keeps its connections, but answers nothing any more.
	void Freeze();
	// Makes <name>.pem and <name>.key and gives the former's path. Without further arguments it is a CA of its own.
	std::string MakeCertificate(const std::string& name, std::vector<std::string> arguments = {}) const;

private:
	std::string PathOf(std::string_view name) const;

	const std::string folder;
	const std::uint16_t port_;
	int process = 0;
};
