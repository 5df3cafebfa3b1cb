#pragma once

#include "services/chat/MqttBroker.h"

#include <optional>

// Makes this process trust one CA in place of the system's, while the object lives.
class TrustedCa {
public:
	explicit TrustedCa(const std::string& file);
	~TrustedCa();
	TrustedCa(const TrustedCa&) = delete;
	TrustedCa& operator=(const TrustedCa&) = delete;

private:
	std::optional<std::string> former;
};

// A running broker that this process trusts. It knows "project:ann" and "project:bob", and refuses subscriptions to the
// room "vip".
class TestBroker : public MqttBroker {
public:
	static constexpr const char* Password = "open sesame";

	explicit TestBroker(const std::string& folder);

private:
	const TrustedCa trust{caFile()};
};
