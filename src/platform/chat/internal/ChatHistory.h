#pragma once

#include "platform/chat/internal/ChatContext.h"

namespace Velmora {

// Asks the history service for a room's past messages, in one request. They pass the same pipeline as live ones, but
// raise no events.
Task<Result<ChatMessageList>> FetchChatHistory(std::shared_ptr<ChatContext> chat, std::string roomId,
	std::string username, std::int32_t limit, std::optional<std::int64_t> from, CancellationToken token);

} // namespace Velmora
