#include "game/requests/NetworkRequestHelper.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/logging/AppLogger.h"

bool NetworkRequestHelper::CanRequest() {
	return NetworkConnection::isConnected() && PlatformAuthenticationHandler::authenticated();
}

bool NetworkRequestHelper::CanRequestOrWarn(const char* caller, int line) {
	if (CanRequest()) return true;
	AppLogger::Warn("cant make network requests", caller, line);
	return false;
}
