/*
 * Opens and closes the MQTT session of one chat client. Connect registers the player first if the
 * options ask for it, then makes one connection attempt or several. An attempt sets the status in
 * the shared ChatContext to Connecting and then to Connected or Disconnected, and
 * UpdateConnectionStatus raises the event for each change. A successful attempt also starts the
 * session stopwatch, which Disconnect reads, and has ChatRooms rejoin its rooms.
 */
#include "velmora/platform/chat/internal/ChatConnection.h"

#include "velmora/platform/chat/internal/ChatRegistration.h"
#include "velmora/platform/core/Failures.h"

namespace velmora {

Task<Result<>> ChatConnection::Connect(std::string username, std::string password, CancellationToken token) {
	// Either the caller or the client's Dispose can cancel the work. The linked source is a local
	// of this coroutine, so the inner tasks are awaited here rather than handed on, which keeps it
	// alive until they finish.
	const CancellationSource linked({token, chat->lifecycle.token()});
	token = linked.token();
	// This asks the MQTT client, not chat->status, and does not compare the username with that of
	// the open session.
	if (chat->mqtt->isConnected()) {
		chat->logger->LogInfo("Already connected");
		co_return Result<>::Success();
	}
	if (chat->options.autoRegistration) {
		chat->logger->LogInfo("AutoRegistration is enabled, attempting to register user");
		const Result<> registered = co_await AutoRegisterUser(chat, username, password, token);
		if (!registered.IsSuccessful()) {
			chat->logger->LogError("AutoRegistration failed - " + MessageOfFailure(registered.exception()));
			co_return registered;
		}
	}
	// The MQTT client id is the plain username, while the login name carries the game as well:
	// player "p7" of game "g1" logs in as "g1:p7". An MQTT broker ends an existing session when
	// the same client id connects again.
	const MqttOptions options{.host = chat->endpoints.host,
		.port = chat->endpoints.port,
		.clientId = username,
		.username = chat->gameId + ":" + username,
		.password = password};
	if (chat->options.retry.connection.enabled) co_return co_await ConnectWithRetry(options, token);
	co_return co_await ConnectInternal(options, token);
}

Task<Result<>> ChatConnection::Disconnect(CancellationToken token) {
	if (!chat->mqtt->isConnected()) {
		chat->logger->LogInfo("Already disconnected");
		co_return Result<>::Success();
	}
	try {
		co_await chat->mqtt->Disconnect(token);
		// The stopwatch is taken out before the event is raised, since a handler may connect again
		// and start a new one. The duration recorded below then still belongs to the session that
		// ended.
		const auto stopwatch = std::exchange(connectionStopwatch, std::nullopt);
		chat->logger->LogInfo("Successfully disconnected");
		UpdateConnectionStatus(ChatConnectionStatus::Disconnected);
		if (stopwatch) chat->metrics.RecordConnectionDuration(stopwatch->seconds());
		co_return Result<>::Success();
	} catch (...) {
		chat->logger->LogError("Disconnect error - " + Describe(std::current_exception()).message);
		co_return ChatFailure(ChatErrorType::Unknown, "An unexpected error occurred during disconnection",
			{{"operation", "Disconnect"}}, std::current_exception());
	}
}

Task<Result<>> ChatConnection::ConnectWithRetry(MqttOptions options, CancellationToken token) {
	const RetrySettings retry = chat->options.retry.connection;
	// maxRetries counts all attempts, including the first. With 3, there are up to three attempts
	// and two delays, and the last failure ends the loop without a delay.
	for (std::int32_t attempt = 1; attempt <= retry.maxRetries; ++attempt) {
		chat->logger->LogInfo("Connection attempt {0}/{1}", {}, {attempt, retry.maxRetries});
		const Result<> result = co_await ConnectInternal(options, token);
		if (result.IsSuccessful()) co_return result;
		if (attempt == retry.maxRetries) break;
		chat->metrics.CountReconnectionAttempt();
		chat->logger->LogWarning("Retrying in {0}ms...", {}, {retry.retryIntervalInMilliseconds});
		co_await Delay(retry.retryIntervalInMilliseconds / 1000.0, token);
	}
	const std::string message = Format("Failed to connect after {0} attempts", retry.maxRetries);
	chat->logger->LogError(message);
	co_return ChatFailure(
		ChatErrorType::NetworkError, message, {{"operation", "Connect"}, {"attempts", retry.maxRetries}});
}

Task<Result<>> ChatConnection::ConnectInternal(MqttOptions options, CancellationToken token) {
	try {
		UpdateConnectionStatus(ChatConnectionStatus::Connecting);
		const MqttConnectResultCode code = co_await chat->mqtt->Connect(options, token);
		// A refusal by the broker arrives as a result code, not as an exception, but the retry
		// loop treats both alike.
		if (code != MqttConnectResultCode::Success) co_return Refused(code);

		chat->logger->LogInfo("Successfully connected");
		connectionStopwatch.emplace();
		// Started before the event is raised, so that handlers can already send to their rooms.
		Task<> rejoined = rooms->RejoinAll();
		UpdateConnectionStatus(ChatConnectionStatus::Connected);
		co_await rejoined;
		co_return Result<>::Success();
	} catch (...) {
		chat->logger->LogError("Connection error - " + Describe(std::current_exception()).message);
		UpdateConnectionStatus(ChatConnectionStatus::Disconnected);
		co_return ChatFailure(ChatErrorType::Unknown, "An unexpected error occurred during connection",
			{{"operation", "Connect"}}, std::current_exception());
	}
}

Result<> ChatConnection::Refused(MqttConnectResultCode code) {
	chat->logger->LogError("Connection failed with result code: {0}", {}, {code});
	UpdateConnectionStatus(ChatConnectionStatus::Disconnected);
	return ChatFailure(ChatErrorType::NetworkError, Format("MQTT connection failed: {0}", code),
		{{"operation", "Connect"}, {"resultCode", NameOf(code)}});
}

void ChatConnection::UpdateConnectionStatus(ChatConnectionStatus status) {
	// The shared status changes before the event is raised, so handlers that check isConnected()
	// see the new value. Setting the same status again raises nothing.
	const ChatConnectionStatus oldStatus = std::exchange(chat->status, status);
	if (oldStatus != status) statusChanged.Set({oldStatus, status});
}

} // namespace velmora
