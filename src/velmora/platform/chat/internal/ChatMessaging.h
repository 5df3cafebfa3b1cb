#pragma once

#include "velmora/platform/chat/internal/ChatRooms.h"

namespace velmora {

// Publishes the player's messages, and raises events for received messages that passed the middlewares. Messages are
// not cached, queued or deduplicated.
class ChatMessaging : public Owned {
public:
	ChatMessaging(std::shared_ptr<ChatContext> chat, std::shared_ptr<ChatRooms> rooms);

	IEventBinder<ChatMessagePtr>& onNewMessage() { return newMessage; }
	IEventBinder<BlockedChatMessage>& onMessageBlocked() { return messageBlocked; }

	Task<Result<>> SendMessage(OutgoingChatMessage message, CancellationToken token);

private:
	Task<Result<>> SendMessageWithRetry(OutgoingChatMessage message, CancellationToken token);
	Task<Result<>> SendMessageInternal(OutgoingChatMessage message, CancellationToken token);
	void HandleIncomingMessage(const MqttMessage& received);
	void Announce(const ChatMessagePtr& message);
	void AnnounceBlocked(const ChatMessagePtr& message);

	const std::shared_ptr<ChatContext> chat;
	const std::shared_ptr<ChatRooms> rooms;
	BindableEvent<ChatMessagePtr> newMessage{true};
	BindableEvent<BlockedChatMessage> messageBlocked{true};
};

} // namespace velmora
