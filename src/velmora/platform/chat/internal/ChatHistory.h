#pragma once

#include "velmora/platform/chat/internal/ChatContext.h"

namespace velmora {

// Fetches a room's past messages with one request. They pass the same middlewares as live messages, but raise no
// events.
Task<Result<ChatMessageList>> FetchChatHistory(std::shared_ptr<ChatContext> chat, std::string roomId,
	std::string username, std::int32_t limit, std::optional<std::int64_t> from, CancellationToken token);

} // namespace velmora
