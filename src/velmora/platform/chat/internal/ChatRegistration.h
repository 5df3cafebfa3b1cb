#pragma once

#include "velmora/platform/chat/internal/ChatContext.h"

namespace velmora {

// Registers the player on the chat auth service, without service credentials. Succeeds if the player is already
// registered.
Task<Result<>> AutoRegisterUser(
	std::shared_ptr<ChatContext> chat, std::string playerId, std::string password, CancellationToken token);

} // namespace velmora
