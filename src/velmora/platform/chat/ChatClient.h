#pragma once

#include "velmora/platform/chat/internal/ChatConnection.h"
#include "velmora/platform/chat/internal/ChatMessaging.h"

namespace velmora {

class IPlatformIdentification;

// The chat service's client: a facade over connection, rooms, messages, history and muted players. It uses the id that
// the player has when the client is built, and does not wait for the authentication.
class ChatClient : public Owned, public IChatClient {
public:
	// Without telemetry, pass null.
	ChatClient(const ChatOptions& options, std::shared_ptr<IPlatformNetworkingInternal> networking,
		const IPlatformIdentification& identification, const std::shared_ptr<IPlatformLogger>& logger,
		IPlatformTelemetry* telemetry);

	bool IsConnected() const { return chat->isConnected(); }
	ChatConnectionStatus connectionStatus() const override { return chat->status; }
	IEventBinder<ChatStatusChange>& onConnectionStatusChanged() override { return connection->onStatusChanged(); }
	IEventBinder<ChatMessagePtr>& onNewMessage() override { return messaging->onNewMessage(); }
	IEventBinder<BlockedChatMessage>& onMessageBlocked() override { return messaging->onMessageBlocked(); }

	Task<Result<>> Connect(std::string username, std::string password, CancellationToken token) override;
	Task<Result<>> Disconnect(CancellationToken token) override;
	Task<Result<>> SendMessage(OutgoingChatMessage message, CancellationToken token) override;
	Task<Result<ChatMessageList>> GetMessageHistory(std::string roomId, std::string username, std::int32_t limit,
		std::optional<std::int64_t> from, CancellationToken token) override;
	Task<std::shared_ptr<IChatRoomSubscription>> Subscribe(
		std::string roomId, std::shared_ptr<IChatRoomObserver> observer, CancellationToken token) override;
	void Unsubscribe(const std::string& roomId, const std::shared_ptr<IChatRoomObserver>& observer) override;

	void MutePlayer(const std::string& playerId) override { chat->mutedPlayers->Mute(playerId); }
	void UnmutePlayer(const std::string& playerId) override { chat->mutedPlayers->Unmute(playerId); }
	bool IsPlayerMuted(const std::string& playerId) const override { return chat->mutedPlayers->IsMuted(playerId); }
	const OrderedSet<std::string>& mutedPlayers() const override { return chat->mutedPlayers->mutedPlayers(); }

	void Dispose() override;

private:
	const std::shared_ptr<ChatContext> chat;
	const std::shared_ptr<ChatRooms> rooms = Make<ChatRooms>(chat);
	const std::shared_ptr<ChatConnection> connection = Make<ChatConnection>(chat, rooms);
	const std::shared_ptr<ChatMessaging> messaging = Make<ChatMessaging>(chat, rooms);
};

} // namespace velmora
