#pragma once

#include <cstdint>
#include <optional>
#include <string>

// A real mosquitto broker on the loopback, with a throw-away certificate that names 127.0.0.1 and that this process
// trusts while the object lives. It knows "project:ann" and "project:bob", and refuses subscriptions to the room "vip".
class TestBroker {
public:
	static constexpr const char* Password = "open sesame";

	// Its files go into this folder.
	explicit TestBroker(std::string folder);
	~TestBroker();
	TestBroker(const TestBroker&) = delete;
	TestBroker& operator=(const TestBroker&) = delete;

	std::uint16_t port() const { return port_; }
	// Returns when it listens.
	void Start();
	// Cuts all connections.
	void Stop();
	// It keeps its connections, but answers nothing any more.
	void Freeze();
	// The process trusts a CA that has not signed the broker's certificate.
	void TrustOnlyAForeignCa();

private:
	void MakeCertificate(const std::string& name, const std::string& arguments = {}) const;
	void WriteConfiguration() const;

	const std::string folder;
	std::uint16_t port_;
	int process = 0;
	std::optional<std::string> formerTrust;
};
