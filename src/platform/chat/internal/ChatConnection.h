#pragma once

#include "platform/chat/internal/ChatRooms.h"

namespace Velmora {

// Opens and closes the connection to the broker: registration, a bounded number of attempts, the status and its event.
// It does not watch for a lost connection and never reconnects by itself.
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

} // namespace Velmora
