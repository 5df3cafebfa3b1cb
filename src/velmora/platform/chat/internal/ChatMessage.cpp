/*
 * Converts chat messages from and to their JSON. Received JSON is read into a MessageV2Response
 * and wrapped in a ChatMessage, while an outgoing message gets its id and time on construction and
 * is written by ToPayload.
 */
#include "velmora/platform/chat/internal/ChatMessage.h"

#include "velmora/base/Guid.h"
#include "velmora/platform/chat/internal/ChatUtils.h"

namespace velmora {

void MessageV2Response::List(Members& m) {
	m("id", id)("timestamp", timestamp)("original_payload", originalPayload)("topic", topic)("player_id", playerId);
	m("message", message)("game_id", gameId)("blocked", blocked)("should_moderate", shouldModerate);
	m("metadata", metadata);
}

ChatMessage::ChatMessage(OutgoingChatMessage outgoing, std::string playerId)
	: id_(Guid::New().ToText()),
	  sentAt_(DateTime::UtcNow().unixSeconds()),
	  playerId_(std::move(playerId)),
	  content(std::move(outgoing)) {}

// The type is not taken from the response, so it keeps its default "text". The room id is derived
// from the topic.
ChatMessage::ChatMessage(const MessageV2Response& response)
	: id_(response.id),
	  sentAt_(response.timestamp),
	  playerId_(response.playerId),
	  isBlocked_(response.blocked),
	  content{.roomId = ChatUtils::GetRoomIdFromTopic(response.topic),
		  .message = response.message,
		  .shouldModerate = response.shouldModerate,
		  .metadata = response.metadata} {}

std::string ChatMessage::ToPayload() const {
	JsonValue payload;
	payload["id"] = id();
	payload["type"] = type();
	// In Unix seconds, the same unit and key that MessageV2Response reads back.
	payload["timestamp"] = sentAt();
	payload["player_id"] = playerId();
	payload["message"] = message();
	payload["should_moderate"] = shouldModerate();
	payload["metadata"] = ToJsonValue(metadata());
	return payload.Write();
}

} // namespace velmora
