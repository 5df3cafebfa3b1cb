#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/chat/mqtt/MqttSession.h"

#include <map>

namespace velmora {

// An MQTT client with awaitable operations. Can connect again after a connection has ended. Operations throw an
// MqttException when there is no connection or when it breaks; a timeout closes the connection. Main thread only.
class MqttClient : public Owned, public MqttSession::IListener {
public:
	// False as soon as Disconnect is called or the connection is known to be broken.
	bool isConnected() const { return isAccepted && !isClosing(); }
	IEventBinder<MqttMessage>& onMessageReceived() { return messageReceived; }

	// Calls with the same options share one connection. Different options replace it.
	Task<MqttConnectResultCode> Connect(MqttOptions wanted, CancellationToken token);
	Task<> Disconnect(CancellationToken token);
	// Also throws when the broker refuses the topic.
	Task<> Subscribe(std::string topic, CancellationToken token);
	Task<> Unsubscribe(std::string topic, CancellationToken token);
	Task<> Publish(std::string topic, std::string payload, CancellationToken token);

private:
	struct Pending {
		Completion<> completion = {};
		Stopwatch age = {};
		bool isDoneByClosing = false; // an unsubscription, since the broker forgets a clean session
	};

	void OnConnectResult(MqttConnectResultCode code) override;
	void OnAcknowledged(MqttSession::PacketId id, bool isRefused) override;
	void OnMessage(const MqttMessage& message) override { messageReceived.Set(message); }
	void OnTick() override;
	void OnClosed(const std::string& reason) override { Close(reason); }

	bool isClosing() const { return isAccepted && (transition || session->hasEnded()); }
	MqttSession& ConnectedSession(const CancellationToken& token);
	Completion<> Expect(MqttSession::PacketId id, bool isDoneByClosing = false);
	void Close(const std::string& reason);

	BindableEvent<MqttMessage> messageReceived{true};
	MqttOptions options;
	bool isAccepted = false;
	Completion<MqttConnectResultCode> connectResult;
	Completion<> closed;
	std::optional<Stopwatch> transition; // runs while connecting or disconnecting, to detect timeouts
	// A multimap, since packet ids wrap around at 16 bits and may repeat in a long queue.
	std::multimap<MqttSession::PacketId, Pending> pending;
	std::shared_ptr<MqttSession> session;
};

} // namespace velmora
