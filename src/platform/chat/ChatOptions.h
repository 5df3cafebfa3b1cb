#pragma once

#include "platform/chat/IChatClient.h"
#include "platform/chat/IChatMiddleware.h"

namespace Velmora {

struct RetrySettings {
	bool enabled = true;
	std::int32_t maxRetries = 3; // all attempts, the first included
	std::int32_t retryIntervalInMilliseconds = 1000;
};

struct ChatRetryOptions {
	RetrySettings connection = {};
	RetrySettings message = {};
};

struct ChatIncomingMessageMiddleware {
	// They run in this order, after the filter of muted players.
	std::vector<std::shared_ptr<IChatMiddleware>> initialGlobalMiddlewares = {};
};

// Explicit addresses. A new one holds those of production; for one that is emptied, the environment chooses.
struct CustomServer {
	static constexpr std::int32_t DefaultPort = 8883;

	CustomServer();

	std::string host;
	std::int32_t port = DefaultPort;
	std::string historyBaseUrl;
	std::string chatAuthBaseUrl;
};

struct ChatOptions {
	// Called once while the platform is built, without an error.
	std::function<void(const std::shared_ptr<IChatClient>& client, const ChatException* error)> initialized = {};
	// For the host's own use: a history request takes its limit from its argument.
	std::int32_t historyDefaultLimit = IChatClient::DefaultHistoryLimit;
	ChatIncomingMessageMiddleware middlewares = {};
	std::optional<CustomServer> customServer = {};
	ChatRetryOptions retry = {};
	// Whether Connect first registers the player on the chat auth service.
	bool autoRegistration = true;
};

} // namespace Velmora
