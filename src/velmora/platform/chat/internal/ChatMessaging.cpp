/*
 * Sends the local player's messages and hands received ones to the game. SendMessage publishes
 * through the shared MQTT client, once or in a retry loop, and reports the outcome as a Result. In
 * the other direction, the MQTT client calls HandleIncomingMessage, which parses the payload and
 * runs the middlewares. A message that passes goes to the general event and then to the observers
 * of its room; a dropped one is announced only if the local player sent it.
 */
#include "velmora/platform/chat/internal/ChatMessaging.h"

#include "velmora/platform/chat/internal/ChatMessage.h"

namespace velmora {

ChatMessaging::ChatMessaging(std::shared_ptr<ChatContext> chat, std::shared_ptr<ChatRooms> rooms)
	: chat(std::move(chat)), rooms(std::move(rooms)) {
	// Bound once, since the MQTT client serves all later connections, too.
	this->chat->mqtt->onMessageReceived().Bind(this, &ChatMessaging::HandleIncomingMessage);
}

Task<Result<>> ChatMessaging::SendMessage(OutgoingChatMessage message, CancellationToken token) {
	if (chat->options.retry.message.enabled) return SendMessageWithRetry(std::move(message), std::move(token));
	return SendMessageInternal(std::move(message), std::move(token));
}

Task<Result<>> ChatMessaging::SendMessageWithRetry(OutgoingChatMessage message, CancellationToken token) {
	const RetrySettings retry = chat->options.retry.message;
	// maxRetries includes the first attempt: with 3, the message is sent at most three times, with
	// two delays between.
	for (std::int32_t attempt = 1; attempt <= retry.maxRetries; ++attempt) {
		// The message is copied for each attempt, because SendMessageInternal moves its own copy
		// away. Each attempt also builds a new ChatMessage and so publishes a new id and
		// timestamp.
		const Result<> result = co_await SendMessageInternal(message, token);
		if (result.IsSuccessful()) co_return result;
		if (attempt == retry.maxRetries) break;
		chat->logger->LogWarning("Message send failed (attempt {0}/{1}), retrying in {2}ms...", {},
			{attempt, retry.maxRetries, retry.retryIntervalInMilliseconds});
		co_await Delay(retry.retryIntervalInMilliseconds / 1000.0, token);
	}
	const std::string text = Format("Failed to send message after {0} attempts", retry.maxRetries);
	chat->logger->LogError(text);
	// This replaces the error of the last attempt. With retries enabled, a failure such as
	// NotConnected ends up here as NetworkError.
	co_return ChatFailure(ChatErrorType::NetworkError, text,
		{{"operation", "SendMessage"}, {"attempts", retry.maxRetries}, {"roomId", message.roomId}});
}

Task<Result<>> ChatMessaging::SendMessageInternal(OutgoingChatMessage message, CancellationToken token) {
	// Built first, since it needs the room id and the message is moved away when it is published.
	const ChatException::Context context{{"operation", "SendMessage"}, {"roomId", message.roomId}};
	// Returns before any metric is touched, so a send without a connection does not count as a
	// send failure.
	if (!chat->isConnected()) co_return ChatFailure(ChatErrorType::NotConnected, "Not connected", context);

	const std::string topic = chat->GetTopicFromRoomId(message.roomId);
	chat->logger->LogDebug("Sending message to topic: " + topic);
	const CancellationSource linked({token, chat->lifecycle.token()});
	try {
		co_await chat->mqtt->Publish(
			topic, ChatMessage(std::move(message), chat->playerId).ToPayload(), linked.token());
		chat->metrics.CountSent();
		co_return Result<>::Success();
	} catch (const Cancelled&) {
		chat->metrics.CountSendFailure();
		co_return ChatFailure(ChatErrorType::OperationCancelled, "Send message was cancelled", context);
	} catch (const std::exception& failure) {
		chat->metrics.CountSendFailure();
		chat->logger->LogError(Format("Failed to send message - {0}", failure.what()));
		co_return ChatFailure(ChatErrorType::NetworkError, "Failed to send message", context, std::current_exception());
	}
}

void ChatMessaging::HandleIncomingMessage(const MqttMessage& received) {
	try {
		auto response = FromJson<std::optional<MessageV2Response>>(received.payload);
		if (!response) {
			chat->logger->LogError("Failed to deserialize message from topic: " + received.topic);
			return;
		}
		response->topic = received.topic; // not from the payload, where a sender could name another room
		ChatMessagePtr message = std::make_shared<ChatMessage>(*response);
		// The pipeline may replace the message, so the lines below work with the replacement. If a
		// message of another player is dropped, no event is raised for it.
		if (chat->pipeline.ProcessThroughMiddlewares(message))
			Announce(message);
		else if (message->playerId() == chat->playerId)
			AnnounceBlocked(message);
	} catch (const std::exception& failure) {
		chat->logger->LogError(Format("Error handling incoming message - {0}", failure.what()));
	}
}

void ChatMessaging::Announce(const ChatMessagePtr& message) {
	// Only messages that passed the middlewares are counted as received.
	chat->metrics.CountReceived();
	newMessage.Set(message);
	// The lambda refers to the message by reference, so it is valid only while this call runs.
	rooms->Notify(message->roomId(), "OnMessageReceived", [&](auto& observer) { observer.OnMessageReceived(message); });
}

// Observers always get this reason, whichever stage dropped the message.
void ChatMessaging::AnnounceBlocked(const ChatMessagePtr& message) {
	constexpr BlockReason Reason = BlockReason::CustomFilter;
	messageBlocked.Set({message, Reason});
	rooms->Notify(
		message->roomId(), "OnMessageBlocked", [&](auto& observer) { observer.OnMessageBlocked(message, Reason); });
}

} // namespace velmora
