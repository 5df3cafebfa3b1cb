#include "velmora/platform/chat/ChatOptions.h"

#include "velmora/platform/chat/internal/ChatEndpoints.h"

namespace velmora {

CustomServer::CustomServer() {
	const ChatEndpoints production = ChatEndpoints::Resolve(PlatformEnvironment::Production);
	host = production.host;
	historyBaseUrl = production.historyBaseUrl;
	chatAuthBaseUrl = production.chatAuthBaseUrl;
}

} // namespace velmora
