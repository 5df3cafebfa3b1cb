#pragma once

#include "base/Enum.h"
#include "base/Exception.h"
#include "platform/chat/mqtt/MqttOptions.h"

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

struct mosquitto;

namespace Velmora {

EXCEPTION(MqttException, Exception);

// The return codes of CONNACK.
ENUM(MqttConnectResultCode, Success, UnsupportedProtocolVersion, ClientIdentifierNotValid, ServerUnavailable,
	BadUserNameOrPassword, NotAuthorized);

struct MqttMessage {
	std::string topic;
	std::string payload;
};

// One network connection to a broker, with the thread that runs libmosquitto's loop. It connects when it is made and
// never reconnects. Its operations only queue a packet; what comes of it reaches the listener on the main thread, in
// order, and never after the session was destroyed.
class MqttSession {
public:
	using PacketId = int;

	class IListener {
	public:
		virtual ~IListener() = default;
		virtual void OnConnectResult(MqttConnectResultCode code) = 0;
		virtual void OnAcknowledged(PacketId id, bool isRefused) = 0;
		virtual void OnMessage(const MqttMessage& message) = 0;
		// About once a second while the connection is open.
		virtual void OnTick() = 0;
		virtual void OnClosed(const std::string& reason) = 0;
	};

	MqttSession(const MqttOptions& options, std::weak_ptr<IListener> listener);

	// All at quality of service 0. They throw an MqttException when the packet cannot be queued.
	PacketId Subscribe(const std::string& topic);
	PacketId Unsubscribe(const std::string& topic);
	PacketId Publish(const std::string& topic, const std::string& payload);
	void Disconnect();
	// True before the listener is told, which takes until the next frame.
	bool hasEnded() const { return hasEnded_; }

private:
	void CheckQueued(int result);
	void SetCallbacks();
	void Run(const std::stop_token& stop, const MqttOptions& options);
	std::string Loop(const std::stop_token& stop);
	bool isSocketDead() const;
	void Post(std::function<void(IListener&)> event) const;

	// Posted events refer to this pointer weakly, so they lapse with the session.
	const std::shared_ptr<std::weak_ptr<IListener>> listener;
	const std::unique_ptr<mosquitto, void (*)(mosquitto*)> handle;
	std::atomic<bool> hasEnded_ = false;
	bool hasConnectResult = false; // the loop's thread only
	std::jthread thread;           // last, so that it is joined before the other fields go
};

} // namespace Velmora
