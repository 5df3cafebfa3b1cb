#pragma once

#include "base/Enum.h"
#include "base/Exception.h"
#include "platform/chat/mqtt/MqttOptions.h"

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

struct mosquitto;

namespace velmora {

EXCEPTION(MqttException, Exception);

// The return codes of the MQTT packet CONNACK.
ENUM(MqttConnectResultCode, Success, UnsupportedProtocolVersion, ClientIdentifierNotValid, ServerUnavailable,
	BadUserNameOrPassword, NotAuthorized);

struct MqttMessage {
	std::string topic;
	std::string payload;
};

// One connection to an MQTT broker, with its own thread for libmosquitto's loop. It connects on construction and never
// reconnects. Operations only queue a packet; their results reach the listener on the main thread, in order, and never
// after the session was destroyed.
class MqttSession {
public:
	using PacketId = int;

	class IListener {
	public:
		virtual ~IListener() = default;
		virtual void OnConnectResult(MqttConnectResultCode code) = 0;
		virtual void OnAcknowledged(PacketId id, bool isRefused) = 0;
		virtual void OnMessage(const MqttMessage& message) = 0;
		// Called about once per second while connected.
		virtual void OnTick() = 0;
		virtual void OnClosed(const std::string& reason) = 0;
	};

	MqttSession(const MqttOptions& options, std::weak_ptr<IListener> listener);

	// All use quality of service 0 (at most once) and throw an MqttException when the packet cannot be queued.
	PacketId Subscribe(const std::string& topic);
	PacketId Unsubscribe(const std::string& topic);
	PacketId Publish(const std::string& topic, const std::string& payload);
	void Disconnect();
	// True as soon as the connection has ended, up to a frame before the listener is told.
	bool hasEnded() const { return hasEnded_; }

private:
	void CheckQueued(int result);
	void SetCallbacks();
	void Run(const std::stop_token& stop, const MqttOptions& options);
	std::string Loop(const std::stop_token& stop);
	bool isSocketDead() const;
	void Post(std::function<void(IListener&)> event) const;

	// Posted events hold this pointer weakly, so they are dropped once the session is destroyed.
	const std::shared_ptr<std::weak_ptr<IListener>> listener;
	const std::unique_ptr<mosquitto, void (*)(mosquitto*)> handle;
	std::atomic<bool> hasEnded_ = false;
	bool hasConnectResult = false; // used by the session's thread only
	std::jthread thread; // last, so that the thread is joined before the other fields are destroyed
};

} // namespace velmora
