/*
 * Turns the callbacks of an MQTT session into awaitable operations. Connect waits for
 * connectResult, while the other packets are entered in `pending` under their id until
 * OnAcknowledged completes them. OnTick watches for timeouts. Apart from a refused connect, a
 * session ends through Close, which settles whatever is still waiting.
 */
#include "velmora/platform/chat/mqtt/MqttClient.h"

namespace velmora {

Task<MqttConnectResultCode> MqttClient::Connect(MqttOptions wanted, CancellationToken token) {
	token.ThrowIfCancelled();
	// A loop, since code that awaited the old connection may open another one.
	while (session && (wanted != options || isClosing())) Close("The connection was replaced.");
	// A session that is still here has the same options, so this call shares its result.
	if (!session) {
		session = MqttSession::Open(wanted, WeakFrom(this));
		options = std::move(wanted);
		connectResult = {};
		closed = {};
		transition.emplace();
	}
	// A copy that shares its state, since another Connect may replace the member during the wait.
	const auto result = connectResult;
	try {
		co_return co_await result.Wait(token);
	} catch (const Cancelled&) {
		// Only an unanswered attempt is closed, and this ends it for all callers that share it.
		if (!result.isEnded()) Close("The connection attempt was cancelled.");
		throw;
	}
}

Task<> MqttClient::Disconnect(CancellationToken token) {
	ConnectedSession(token).Disconnect();
	// While isAccepted is set, a running transition means closing: isConnected turns false at
	// once, and OnTick closes the session if the broker takes too long.
	transition.emplace();
	co_await closed.Wait(token);
}

Task<> MqttClient::Subscribe(std::string topic, CancellationToken token) {
	co_await Expect(ConnectedSession(token).Subscribe(topic)).Wait(token);
}

Task<> MqttClient::Unsubscribe(std::string topic, CancellationToken token) {
	co_await Expect(ConnectedSession(token).Unsubscribe(topic), true).Wait(token);
}

Task<> MqttClient::Publish(std::string topic, std::string payload, CancellationToken token) {
	co_await Expect(ConnectedSession(token).Publish(topic, payload)).Wait(token);
}

void MqttClient::OnConnectResult(MqttConnectResultCode code) {
	isAccepted = code == MqttConnectResultCode::Success;
	transition.reset();
	const auto result = connectResult;
	// Dropped without Close, so that callers receive the broker's code instead of an exception.
	if (!isAccepted) session.reset();
	result.TrySet(code);
}

void MqttClient::OnAcknowledged(MqttSession::PacketId id, bool isRefused) {
	// Equal ids keep their insertion order, so with two entries for id 7 the earlier one is
	// completed first.
	const auto oldest = pending.lower_bound(id);
	if (oldest == pending.end() || oldest->first != id) return;
	const Completion<> completion = pending.extract(oldest).mapped().completion;
	if (isRefused)
		completion.TryFail(std::make_exception_ptr(MqttException("The broker refused the subscription.")));
	else
		completion.TrySet();
}

void MqttClient::OnTick() {
	const auto isOverdue = [this](const Stopwatch& age) { return age.seconds() > options.timeoutInSeconds; };
	// One overdue operation closes the whole connection, and with it the others.
	if ((transition && isOverdue(*transition)) ||
		std::ranges::any_of(pending | std::views::values, isOverdue, &Pending::age))
		Close("The broker did not answer in time.");
}

// The reference is valid only until the session closes, so use it before waiting.
MqttSession& MqttClient::ConnectedSession(const CancellationToken& token) {
	token.ThrowIfCancelled();
	if (!isConnected()) throw MqttException("The MQTT client is not connected.");
	return *session;
}

// Call this right after sending: OnAcknowledged ignores ids that have no entry.
Completion<> MqttClient::Expect(MqttSession::PacketId id, bool isDoneByClosing) {
	return pending.emplace(id, Pending{.isDoneByClosing = isDoneByClosing})->second.completion;
}

void MqttClient::Close(const std::string& reason) {
	if (!session) return;
	session.reset();
	isAccepted = false;
	transition.reset();

	// Waiting tasks resume inline and may connect again, so the state is cleared before they are told.
	const auto operations = std::exchange(pending, {});
	const auto result = connectResult;
	const auto end = closed;
	const auto failure = std::make_exception_ptr(MqttException(reason));
	for (const auto& [id, operation] : operations) {
		if (operation.isDoneByClosing)
			operation.completion.TrySet();
		else
			operation.completion.TryFail(failure);
	}
	result.TryFail(failure);
	// Disconnect succeeds however the connection ended, even by a timeout.
	end.TrySet();
}

} // namespace velmora
