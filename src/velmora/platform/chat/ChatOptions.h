#pragma once

#include "velmora/platform/chat/IChatClient.h"
#include "velmora/platform/chat/IChatMiddleware.h"

namespace velmora {

struct RetrySettings {
	bool enabled = true;
	std::int32_t maxRetries = 3; // total number of attempts, including the first
	std::int32_t retryIntervalInMilliseconds = 1000;
};

struct ChatRetryOptions {
	RetrySettings connection = {};
	RetrySettings message = {};
};

struct ChatIncomingMessageMiddleware {
	// Applied in this order, after messages of muted players were dropped.
	std::vector<std::shared_ptr<IChatMiddleware>> initialGlobalMiddlewares = {};
};

// Overrides the chat servers' addresses. The defaults are those of production; an empty address falls back to that of
// the environment.
struct CustomServer {
	static constexpr std::int32_t DefaultPort = 8883;

	CustomServer();

	std::string host;
	std::int32_t port = DefaultPort;
	std::string historyBaseUrl;
	std::string chatAuthBaseUrl;
};

struct ChatOptions {
	// Called once while the platform is built. `error` is always null.
	std::function<void(const std::shared_ptr<IChatClient>& client, const ChatException* error)> initialized = {};
	// Not read by the client: pass the limit to GetMessageHistory.
	std::int32_t historyDefaultLimit = IChatClient::DefaultHistoryLimit;
	ChatIncomingMessageMiddleware middlewares = {};
	std::optional<CustomServer> customServer = {};
	ChatRetryOptions retry = {};
	// Whether Connect first registers the player on the chat auth service.
	bool autoRegistration = true;
};

} // namespace velmora
