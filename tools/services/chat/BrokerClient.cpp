#include "services/chat/BrokerClient.h"

#include "services/chat/MqttBroker.h"

#include <mosquitto.h>

#include <chrono>

namespace {

constexpr int KeepAliveInSeconds = 60;
constexpr int PollInMilliseconds = 50;
constexpr std::chrono::seconds AnswerTimeout{20};

void Check(int result) {
	if (result != MOSQ_ERR_SUCCESS) throw InvalidOperationException(mosquitto_strerror(result));
}

mosquitto* NewHandle(BrokerClient* client) {
	static const int initialization = mosquitto_lib_init();
	Check(initialization);
	return mosquitto_new(nullptr, true, client);
}

void LoopUntil(mosquitto* handle, const std::function<bool()>& condition) {
	const auto deadline = std::chrono::steady_clock::now() + AnswerTimeout;
	while (!condition()) {
		if (std::chrono::steady_clock::now() > deadline) throw TimeoutException("The broker does not answer");
		Check(mosquitto_loop(handle, PollInMilliseconds, 1));
	}
}

} // namespace

BrokerClient::BrokerClient(
	const MqttBroker& broker, const std::string& username, const std::string& password, const std::string& filter)
	: handle(NewHandle(this), &mosquitto_destroy) {
	mosquitto_subscribe_callback_set(handle.get(),
		[](mosquitto*, void* self, int, int, const int*) { static_cast<BrokerClient*>(self)->isSubscribed = true; });
	mosquitto_message_callback_set(handle.get(), [](mosquitto*, void* self, const mosquitto_message* received) {
		const auto* bytes = static_cast<const char*>(received->payload);
		static_cast<BrokerClient*>(self)->inbox.push_back({received->topic, {bytes, bytes + received->payloadlen}});
	});
	Check(mosquitto_tls_set(handle.get(), broker.caFile().c_str(), nullptr, nullptr, nullptr, nullptr));
	Check(mosquitto_username_pw_set(handle.get(), username.c_str(), password.c_str()));
	Check(mosquitto_connect(handle.get(), "127.0.0.1", broker.port(), KeepAliveInSeconds));
	Check(mosquitto_subscribe(handle.get(), nullptr, filter.c_str(), 0));
	LoopUntil(handle.get(), [this] { return isSubscribed; });
}

BrokerClient::Message BrokerClient::Ask(const Message& question) {
	Check(mosquitto_publish(handle.get(), nullptr, question.topic.c_str(), static_cast<int>(question.payload.size()),
		question.payload.data(), 0, false));
	LoopUntil(handle.get(), [this] { return !inbox.empty(); });
	return *Poll();
}

std::optional<BrokerClient::Message> BrokerClient::Poll() {
	if (inbox.empty()) Check(mosquitto_loop(handle.get(), PollInMilliseconds, 1));
	if (inbox.empty()) return std::nullopt;
	Message oldest = std::move(inbox.front());
	inbox.pop_front();
	return oldest;
}
