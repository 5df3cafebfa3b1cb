#pragma once

#include "platform/chat/ChatOptions.h"
#include "platform/chat/internal/MutedPlayersMiddleware.h"

namespace Velmora {

// Decides which incoming messages the player sees. Empty and moderated ones are dropped; the others pass the filter of
// muted players and then the host's middlewares.
class ChatPipeline {
public:
	ChatPipeline(std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<MutedPlayersMiddleware> mutedPlayers,
		const ChatIncomingMessageMiddleware& options);

	// True when the message passes. It may have been replaced either way, but never by null.
	bool ProcessThroughMiddlewares(ChatMessagePtr& message) const;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	std::vector<std::shared_ptr<IChatMiddleware>> middlewares;
};

} // namespace Velmora
