#pragma once

#include "velmora/platform/chat/ChatOptions.h"
#include "velmora/platform/core/options/PlatformEnvironment.h"

namespace velmora {

// The addresses of the chat broker, the history service and the auth service. Production uses the platform's service
// hosts, every other environment the staging addresses in the section "Chat" of PlatformSettings. An empty address
// means that the service is not configured.
struct ChatEndpoints {
	std::string host;
	std::int32_t port = CustomServer::DefaultPort;
	std::string historyBaseUrl;
	std::string chatAuthBaseUrl;

	static ChatEndpoints Resolve(PlatformEnvironment environment, const std::optional<CustomServer>& custom = {});
};

// Adds "https://" to a bare host name. An explicit "http://" stays.
std::string EnsureHttps(const std::string& address);

} // namespace velmora
