#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>

class MqttBroker;
struct mosquitto;

// A blocking MQTT client that subscribes to one topic filter. The platform's own client needs the frame loop, which the
// stand-in does not have. Not thread-safe; errors are thrown.
class BrokerClient {
public:
	struct Message {
		std::string topic;
		std::string payload;
	};

	// Returns when the broker has confirmed the subscription.
	BrokerClient(
		const MqttBroker& broker, const std::string& username, const std::string& password, const std::string& filter);
	BrokerClient(const BrokerClient&) = delete;
	BrokerClient& operator=(const BrokerClient&) = delete;

	// Publishes, and waits for the next message.
	Message Ask(const Message& question);
	// Returns the next message, waiting 50 ms at most. Polling also keeps the connection alive.
	std::optional<Message> Poll();

private:
	const std::unique_ptr<mosquitto, void (*)(mosquitto*)> handle;
	std::deque<Message> inbox;
	bool isSubscribed = false;
};
