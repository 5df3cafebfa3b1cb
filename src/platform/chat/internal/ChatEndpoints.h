#pragma once

#include "platform/chat/ChatOptions.h"
#include "platform/core/options/PlatformEnvironment.h"

namespace Velmora {

// The addresses of broker, history and auth service. Production's stand among the platform's service hosts; every other
// environment takes the staging ones of the settings' section "Chat". Empty means not configured.
struct ChatEndpoints {
	std::string host;
	std::int32_t port = CustomServer::DefaultPort;
	std::string historyBaseUrl;
	std::string chatAuthBaseUrl;

	static ChatEndpoints Resolve(PlatformEnvironment environment, const std::optional<CustomServer>& custom = {});
};

// Gives a bare host name the secure scheme. An explicit "http://" is not upgraded.
std::string EnsureHttps(const std::string& address);

} // namespace Velmora
