#include "velmora/platform/chat/mqtt/MqttSession.h"

#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/MainThread.h"

#include <mosquitto.h>
#include <openssl/ssl.h>
#include <poll.h>

#include <chrono>
#include <thread>

namespace velmora {

namespace {

constexpr int AtMostOnce = 0;
constexpr int SubscriptionRefused = 0x80;
// The maximum delay until an idle loop notices a stop request. Outgoing packets wake it at once.
constexpr int LoopTimeoutInMilliseconds = 20;
constexpr std::chrono::seconds TickInterval{1};

void Check(int result) {
	if (result != MOSQ_ERR_SUCCESS) throw MqttException(mosquitto_strerror(result));
}

mosquitto* NewHandle(const std::string& clientId, MqttSession* session) {
	// Once per process: the library's global state stays when the game restarts.
	static const int initialization = mosquitto_lib_init();
	Check(initialization);
	constexpr bool CleanSession = true;
	mosquitto* handle = mosquitto_new(clientId.empty() ? nullptr : clientId.c_str(), CleanSession, session);
	if (!handle) throw MqttException("The client identifier is not valid.");
	return handle;
}

MqttSession& SessionOf(void* userData) { return *static_cast<MqttSession*>(userData); }

} // namespace

std::shared_ptr<MqttSession> MqttSession::Open(const MqttOptions& options, std::weak_ptr<IListener> listener) {
	const std::shared_ptr<MqttSession> session(new MqttSession(options, std::move(listener)));
	std::thread([session] { session->Run(); }).detach();
	return {session.get(), [session](MqttSession*) { session->isReleased = true; }};
}

MqttSession::MqttSession(const MqttOptions& options, std::weak_ptr<IListener> listener)
	: options(options), listener(std::move(listener)), handle(NewHandle(options.clientId, this), &mosquitto_destroy) {
	if (options.host.empty()) throw MqttException("The broker's host is not configured.");
	Check(mosquitto_threaded_set(handle.get(), true));
	Check(mosquitto_int_option(handle.get(), MOSQ_OPT_PROTOCOL_VERSION, MQTT_PROTOCOL_V311));
	Check(mosquitto_int_option(handle.get(), MOSQ_OPT_TLS_USE_OS_CERTS, 1));
	Check(mosquitto_int_option(handle.get(), MOSQ_OPT_TCP_NODELAY, 1));
	Check(mosquitto_username_pw_set(handle.get(), options.username.c_str(), options.password.c_str()));
	SetCallbacks();
}

MqttSession::PacketId MqttSession::Subscribe(const std::string& topic) {
	PacketId id = 0;
	CheckQueued(mosquitto_subscribe(handle.get(), &id, topic.c_str(), AtMostOnce));
	return id;
}

MqttSession::PacketId MqttSession::Unsubscribe(const std::string& topic) {
	PacketId id = 0;
	CheckQueued(mosquitto_unsubscribe(handle.get(), &id, topic.c_str()));
	return id;
}

MqttSession::PacketId MqttSession::Publish(const std::string& topic, const std::string& payload) {
	constexpr bool Retain = false;
	if (topic.contains('\0')) Check(MOSQ_ERR_INVAL); // the C string would end there and name another topic
	PacketId id = 0;
	CheckQueued(mosquitto_publish(
		handle.get(), &id, topic.c_str(), static_cast<int>(payload.size()), payload.data(), AtMostOnce, Retain));
	return id;
}

void MqttSession::Disconnect() {
	// A connection that is already broken is no error here.
	if (const int result = mosquitto_disconnect(handle.get()); result != MOSQ_ERR_NO_CONN) Check(result);
}

// libmosquitto closes the socket shortly before its loop returns, so this may be the first sign of a lost connection.
void MqttSession::CheckQueued(int result) {
	if (result == MOSQ_ERR_NO_CONN) hasEnded_ = true;
	Check(result);
}

void MqttSession::SetCallbacks() {
	mosquitto_log_callback_set(handle.get(), [](mosquitto*, void* self, int level, const char* line) {
		if (level == MOSQ_LOG_ERR) SessionOf(self).NoteCause(line);
	});
	mosquitto_connect_callback_set(handle.get(), [](mosquitto*, void* self, int code) {
		SessionOf(self).hasConnectResult = true;
		SessionOf(self).Post([code](IListener& each) { each.OnConnectResult(MqttConnectResultCode(code)); });
	});
	mosquitto_subscribe_callback_set(handle.get(), [](mosquitto*, void* self, int id, int count, const int* granted) {
		const bool isRefused = count < 1 || granted[0] == SubscriptionRefused;
		SessionOf(self).Post([id, isRefused](IListener& each) { each.OnAcknowledged(id, isRefused); });
	});
	const auto acknowledge = [](mosquitto*, void* self, int id) {
		SessionOf(self).Post([id](IListener& each) { each.OnAcknowledged(id, false); });
	};
	mosquitto_unsubscribe_callback_set(handle.get(), acknowledge);
	mosquitto_publish_callback_set(handle.get(), acknowledge); // at QoS 0: called once written to the socket
	mosquitto_message_callback_set(handle.get(), [](mosquitto*, void* self, const mosquitto_message* received) {
		MqttMessage message{received->topic, {}};
		if (received->payload) message.payload.assign(static_cast<char*>(received->payload), received->payloadlen);
		SessionOf(self).Post([message = std::move(message)](IListener& each) { each.OnMessage(message); });
	});
}

void MqttSession::Run() {
	// The blocking call could not be interrupted while a host does not respond.
	const int result = mosquitto_connect_async(
		handle.get(), options.host.c_str(), options.port, options.keepAliveInSeconds);
	std::string reason = Format(
		"{0}:{1}: {2}", options.host, options.port, result == MOSQ_ERR_SUCCESS ? Loop() : mosquitto_strerror(result));
	if (!cause.empty()) reason += " (" + cause + ")";
	hasEnded_ = true;
	Post([reason](IListener& each) { each.OnClosed(reason); });
}

// The first error tells the cause; for a certificate, only OpenSSL knows it.
void MqttSession::NoteCause(const char* line) {
	if (!cause.empty()) return;
	const auto* tls = static_cast<const SSL*>(mosquitto_ssl_get(handle.get()));
	const long verification = tls ? SSL_get_verify_result(tls) : X509_V_OK;
	cause = verification == X509_V_OK ? line : X509_verify_cert_error_string(verification);
}

// Returns the reason why the connection ended. TLS failures are reported by the return value only, not by a callback.
std::string MqttSession::Loop() {
	auto lastTick = std::chrono::steady_clock::now();
	while (!isReleased) {
		const int result = mosquitto_loop(handle.get(), LoopTimeoutInMilliseconds, 1);
		if (result != MOSQ_ERR_SUCCESS) return mosquitto_strerror(result);
		if (!hasConnectResult && isSocketDead()) return "The broker cannot be reached.";
		if (const auto now = std::chrono::steady_clock::now(); now - lastTick >= TickInterval) {
			lastTick = now;
			Post([](IListener& each) { each.OnTick(); });
		}
	}
	return "The connection was closed.";
}

// libmosquitto mistakes a refused TCP connection for a pending TLS handshake and would busy-loop on it.
bool MqttSession::isSocketDead() const {
	pollfd socket{.fd = mosquitto_socket(handle.get()), .events = 0, .revents = 0};
	return poll(&socket, 1, 0) > 0 && (socket.revents & (POLLERR | POLLHUP)) != 0;
}

void MqttSession::Post(std::function<void(IListener&)> event) {
	MainThread::Post([self = shared_from_this(), event = std::move(event)] {
		const auto target = self->isReleased ? nullptr : self->listener.lock();
		if (target) event(*target);
	});
}

} // namespace velmora
