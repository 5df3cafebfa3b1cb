#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/chat/IChatMessage.h"

namespace velmora {

// The JSON of a received message, live or from the history.
struct MessageV2Response {
	std::string id;
	std::int64_t timestamp = 0;
	ChatMetadata originalPayload;
	std::string topic;
	std::string playerId;
	std::string message;
	std::string gameId;
	bool blocked = false;
	bool shouldModerate = false;
	ChatMetadata metadata;

	void List(Members& m);
};

// A message that the client is about to publish or has received.
class ChatMessage : public IChatMessage {
public:
	// For sending: takes a new id and the current time.
	ChatMessage(OutgoingChatMessage outgoing, std::string playerId);
	explicit ChatMessage(const MessageV2Response& response);

	const std::string& id() const override { return id_; }
	const std::string& type() const override { return content.type; }
	std::int64_t sentAt() const override { return sentAt_; }
	const std::string& roomId() const override { return content.roomId; }
	const std::string& playerId() const override { return playerId_; }
	const std::string& message() const override { return content.message; }
	bool isBlocked() const override { return isBlocked_; }
	const ChatMetadata& metadata() const override { return content.metadata; }
	bool shouldModerate() const override { return content.shouldModerate; }

	void SetId(std::string id) { id_ = std::move(id); }
	// The JSON to publish. The room is not part of it, since the MQTT topic names it.
	std::string ToPayload() const;

private:
	std::string id_;
	std::int64_t sentAt_;
	std::string playerId_;
	bool isBlocked_ = false;
	OutgoingChatMessage content;
};

} // namespace velmora
