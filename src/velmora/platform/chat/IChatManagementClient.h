#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/chat/ChatException.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

// Manages players on the chat auth service, with service credentials. A failed Result carries a ChatException.
class IChatManagementClient : public IDisposable {
public:
	virtual Task<Result<>> Register(std::string playerId, std::string password, CancellationToken token = {}) = 0;
	virtual Task<Result<>> Authorize(std::string playerId, std::vector<std::string> roomIds, std::int32_t expiresAt,
		CancellationToken token = {}) = 0;
	virtual Task<Result<>> Unauthorize(
		std::string playerId, std::vector<std::string> roomIds, CancellationToken token = {}) = 0;
};

struct ChatManagementOptions {
	// Called once while the platform is built. `error` is always null.
	std::function<void(const std::shared_ptr<IChatManagementClient>& client, const ChatException* error)> initialized =
		{};
	std::string serviceUsername = {};
	std::string servicePassword = {};
	std::optional<std::string> chatAuthBaseUrl = {}; // by default that of the environment
};

} // namespace velmora
