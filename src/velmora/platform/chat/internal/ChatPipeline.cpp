/*
 * Passes each incoming message through the basic checks and then along a chain of middlewares,
 * stopping at the first one that rejects it.
 */
#include "velmora/platform/chat/internal/ChatPipeline.h"

namespace velmora {

ChatPipeline::ChatPipeline(std::shared_ptr<IPlatformLogger> logger,
	std::shared_ptr<MutedPlayersMiddleware> mutedPlayers, const ChatIncomingMessageMiddleware& options)
	: logger(std::move(logger)), middlewares(options.initialGlobalMiddlewares) {
	// Goes to the front, so the game's middlewares don't see messages that the mute filter drops.
	middlewares.insert(middlewares.begin(), std::move(mutedPlayers));
}

bool ChatPipeline::ProcessThroughMiddlewares(ChatMessagePtr& message) const {
	if (!message || message->message().empty()) return false;
	if (message->isBlocked()) {
		logger->LogDebug("Message " + message->id() + " was blocked by backend moderation");
		return false;
	}
	for (const auto& middleware : middlewares) {
		// A middleware that sets its copy to null rejects the message, while `message` keeps its
		// last non-null value for the log and the caller.
		ChatMessagePtr processed = message;
		const bool passes = middleware->Process(processed);
		if (processed) message = processed;
		if (passes && processed) continue;
		logger->LogDebug(
			"Message " + message->id() + " from player " + message->playerId() + " was filtered out by middleware");
		return false;
	}
	return true;
}

} // namespace velmora
