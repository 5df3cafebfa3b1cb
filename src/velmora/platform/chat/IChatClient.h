#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/chat/ChatException.h"
#include "velmora/platform/chat/IChatRoomObserver.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

ENUM(ChatConnectionStatus, Disconnected, Connecting, Connected, Reconnecting);
ENUM(ChatAuthenticationStatus, NotAuthenticated, Authenticating, Authenticated);

struct ChatStatusChange {
	ChatConnectionStatus oldStatus = {};
	ChatConnectionStatus newStatus = {};
};

struct BlockedChatMessage {
	ChatMessagePtr message;
	BlockReason reason = {};
};

// The player's chat: rooms, messages, history and muting. Main thread only. Failed results carry a ChatException;
// cancelling the token between two attempts of Connect or SendMessage cancels the task itself. Dispose cancels pending
// operations but leaves the connection open until Disconnect or the client's destruction.
class IChatClient : public IDisposable {
public:
	static constexpr std::int32_t DefaultHistoryLimit = 50;

	// Does not notice a lost connection: it stays Connected while operations fail, until Connect is called again.
	virtual ChatConnectionStatus connectionStatus() const = 0;
	virtual IEventBinder<ChatStatusChange>& onConnectionStatusChanged() = 0;
	virtual IEventBinder<ChatMessagePtr>& onNewMessage() = 0;
	virtual IEventBinder<BlockedChatMessage>& onMessageBlocked() = 0;

	// Rejoins all rooms that have observers.
	virtual Task<Result<>> Connect(std::string username, std::string password, CancellationToken token = {}) = 0;
	virtual Task<Result<>> Disconnect(CancellationToken token = {}) = 0;

	// The sent message is also received, through the room's subscription.
	virtual Task<Result<>> SendMessage(OutgoingChatMessage message, CancellationToken token = {}) = 0;
	virtual Task<Result<ChatMessageList>> GetMessageHistory(std::string roomId, std::string username,
		std::int32_t limit = DefaultHistoryLimit, std::optional<std::int64_t> from = {},
		CancellationToken token = {}) = 0;

	// The first observer joins the room, the last one to unsubscribe leaves it. Both throw a ChatException on failure.
	virtual Task<std::shared_ptr<IChatRoomSubscription>> Subscribe(
		std::string roomId, std::shared_ptr<IChatRoomObserver> observer, CancellationToken token = {}) = 0;
	virtual void Unsubscribe(const std::string& roomId, const std::shared_ptr<IChatRoomObserver>& observer) = 0;

	virtual void MutePlayer(const std::string& playerId) = 0;
	virtual void UnmutePlayer(const std::string& playerId) = 0;
	virtual bool IsPlayerMuted(const std::string& playerId) const = 0;
	// A live view, which reflects later changes.
	virtual const OrderedSet<std::string>& mutedPlayers() const = 0;
};

} // namespace velmora
