#include "velmora/platform/chat/ChatClient.h"

#include "velmora/engine/Log.h"
#include "velmora/platform/chat/internal/ChatHistory.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

ChatClient::ChatClient(const ChatOptions& options, std::shared_ptr<IPlatformNetworkingInternal> networking,
	const IPlatformIdentification& identification, const std::shared_ptr<IPlatformLogger>& logger,
	IPlatformTelemetry* telemetry)
	: chat(new ChatContext{.options = options,
		  .networking = std::move(networking),
		  .logger = logger->WithPrefix("[Chat]"),
		  .gameId = identification.projectId(),
		  .playerId = identification.player()->accountId(),
		  .endpoints = ChatEndpoints::Resolve(identification.environment(), options.customServer),
		  .metrics = ChatMetrics(telemetry)}) {}

Task<Result<>> ChatClient::Connect(std::string username, std::string password, CancellationToken token) {
	return connection->Connect(std::move(username), std::move(password), std::move(token));
}

Task<Result<>> ChatClient::Disconnect(CancellationToken token) { return connection->Disconnect(std::move(token)); }

Task<Result<>> ChatClient::SendMessage(OutgoingChatMessage message, CancellationToken token) {
	return messaging->SendMessage(std::move(message), std::move(token));
}

Task<Result<ChatMessageList>> ChatClient::GetMessageHistory(std::string roomId, std::string username,
	std::int32_t limit, std::optional<std::int64_t> from, CancellationToken token) {
	return FetchChatHistory(chat, std::move(roomId), std::move(username), limit, from, std::move(token));
}

Task<std::shared_ptr<IChatRoomSubscription>> ChatClient::Subscribe(
	std::string roomId, std::shared_ptr<IChatRoomObserver> observer, CancellationToken token) {
	return rooms->Subscribe(std::move(roomId), std::move(observer), std::move(token));
}

void ChatClient::Unsubscribe(const std::string& roomId, const std::shared_ptr<IChatRoomObserver>& observer) {
	rooms->Unsubscribe(roomId, observer);
}

void ChatClient::Dispose() {
	Log::Guard("disposing the chat", [this] { chat->lifecycle.Cancel(); });
}

} // namespace velmora
