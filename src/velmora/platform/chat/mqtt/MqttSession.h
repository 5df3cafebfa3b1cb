#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/platform/chat/mqtt/MqttOptions.h"

#include <atomic>
#include <functional>
#include <memory>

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

// One connection to an MQTT broker, with its own thread for libmosquitto's loop. It never reconnects. Operations only
// queue a packet; their results reach the listener on the main thread, in order, and never after the session was
// released.
class MqttSession : public std::enable_shared_from_this<MqttSession> {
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

	// Connects. The session ends when the result is released; its thread may follow later, since a look-up of the
	// broker's name cannot be interrupted.
	static std::shared_ptr<MqttSession> Open(const MqttOptions& options, std::weak_ptr<IListener> listener);

	// All use quality of service 0 (at most once) and throw an MqttException when the packet cannot be queued.
	PacketId Subscribe(const std::string& topic);
	PacketId Unsubscribe(const std::string& topic);
	PacketId Publish(const std::string& topic, const std::string& payload);
	void Disconnect();
	// True as soon as the connection has ended, up to a frame before the listener is told.
	bool hasEnded() const { return hasEnded_; }

private:
	MqttSession(const MqttOptions& options, std::weak_ptr<IListener> listener);
	void CheckQueued(int result);
	void SetCallbacks();
	void Run();
	std::string Loop();
	void NoteCause(const char* line);
	bool isSocketDead() const;
	void Post(std::function<void(IListener&)> event);

	const MqttOptions options;
	const std::weak_ptr<IListener> listener;
	const std::unique_ptr<mosquitto, void (*)(mosquitto*)> handle;
	std::atomic<bool> isReleased = false;
	std::atomic<bool> hasEnded_ = false;
	// Used by the session's thread only.
	bool hasConnectResult = false;
	std::string cause;
};

} // namespace velmora
