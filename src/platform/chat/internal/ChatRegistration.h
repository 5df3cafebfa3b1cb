#pragma once

#include "platform/chat/internal/ChatContext.h"

namespace Velmora {

// Registers the player's chat identity on the auth service, without service credentials. One that is registered already
// counts as a success.
Task<Result<>> AutoRegisterUser(
	std::shared_ptr<ChatContext> chat, std::string playerId, std::string password, CancellationToken token);

} // namespace Velmora
