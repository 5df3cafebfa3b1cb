/*
 * Prefills a custom server from the resolved production endpoints, so a host overwrites only what
 * differs.
 */
#include "platform/chat/ChatOptions.h"

#include "platform/chat/internal/ChatEndpoints.h"

namespace Velmora {

CustomServer::CustomServer() {
	const ChatEndpoints production = ChatEndpoints::Resolve(PlatformEnvironment::Production);
	// The resolved port is not copied; the member keeps DefaultPort.
	host = production.host;
	historyBaseUrl = production.historyBaseUrl;
	chatAuthBaseUrl = production.chatAuthBaseUrl;
}

} // namespace Velmora
