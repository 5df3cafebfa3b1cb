#pragma once

#include "velmora/platform/chat/internal/ChatRooms.h"

namespace velmora {

// Connects to and disconnects from the chat broker: registers the player if needed, retries a limited number of times,
// and reports the status. It does not detect a lost connection and never reconnects by itself.
class ChatConnection : public Owned {
public:
	ChatConnection(std::shared_ptr<ChatContext> chat, std::shared_ptr<ChatRooms> rooms)
		: chat(std::move(chat)), rooms(std::move(rooms)) {}

	IEventBinder<ChatStatusChange>& onStatusChanged() { return statusChanged; }

	Task<Result<>> Connect(std::string username, std::string password, CancellationToken token);
	Task<Result<>> Disconnect(CancellationToken token);

private:
	Task<Result<>> ConnectWithRetry(MqttOptions options, CancellationToken token);
	Task<Result<>> ConnectInternal(MqttOptions options, CancellationToken token);
	Result<> Refused(MqttConnectResultCode code);
	void UpdateConnectionStatus(ChatConnectionStatus status);

	const std::shared_ptr<ChatContext> chat;
	const std::shared_ptr<ChatRooms> rooms;
	BindableEvent<ChatStatusChange> statusChanged{true};
	std::optional<Stopwatch> connectionStopwatch;
};

} // namespace velmora
