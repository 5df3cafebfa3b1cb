#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"

#include <memory>

namespace velmora {

ENUM(BlockReason, Moderation, CustomFilter);

// Custom data of the sender.
using ChatMetadata = OrderedMap<std::string, JsonValue>;

// A message to send.
struct OutgoingChatMessage {
	std::string roomId;
	std::string message;
	std::string type = "text"; // for the service; what receivers need to know belongs in the metadata
	bool shouldModerate = true;
	ChatMetadata metadata = {};
};

// A received message, live or from the history.
class IChatMessage {
public:
	virtual ~IChatMessage() = default;

	virtual const std::string& id() const = 0;
	virtual const std::string& type() const = 0; // "text" for every received message
	virtual std::int64_t sentAt() const = 0; // Unix seconds
	virtual const std::string& roomId() const = 0;
	virtual const std::string& playerId() const = 0;
	virtual const std::string& message() const = 0;
	virtual bool isBlocked() const = 0; // by the chat service
	virtual const ChatMetadata& metadata() const = 0;
	virtual bool shouldModerate() const = 0;
};

using ChatMessagePtr = std::shared_ptr<const IChatMessage>;
using ChatMessageList = std::vector<ChatMessagePtr>;

} // namespace velmora
