#include "game/requests/NetworkRequestHelper.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/logging/AppLogger.h"
#include "velmora/platform/account/AuthenticationRoutes.h"

namespace critters {

bool NetworkRequestHelper::CanRequest() {
	return NetworkConnection::isConnected() && PlatformAuthenticationHandler::authenticated();
}

bool NetworkRequestHelper::CanRequestOrWarn(const char* caller, int line) {
	if (CanRequest()) return true;
	// Without a configured server the game is meant to run offline, so no warning is needed.
	const auto log = AuthenticationRoutes::HasAddress() ? &AppLogger::Warn : &AppLogger::Debug;
	log("cant make network requests", caller, line);
	return false;
}

} // namespace critters
