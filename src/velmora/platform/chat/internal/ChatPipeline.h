#pragma once

#include "velmora/platform/chat/ChatOptions.h"
#include "velmora/platform/chat/internal/MutedPlayersMiddleware.h"

namespace velmora {

// Filters incoming messages: drops empty and moderated ones, then applies the filter for muted players and the game's
// middlewares.
class ChatPipeline {
public:
	ChatPipeline(std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<MutedPlayersMiddleware> mutedPlayers,
		const ChatIncomingMessageMiddleware& options);

	// Returns false when the message was dropped. It may have been replaced in both cases, but never by null.
	bool ProcessThroughMiddlewares(ChatMessagePtr& message) const;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	std::vector<std::shared_ptr<IChatMiddleware>> middlewares;
};

} // namespace velmora
