#include "game/requests/NetworkRequestHelper.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"

bool NetworkRequestHelper::CanRequest() {
	return NetworkConnection::isConnected() && PlatformAuthenticationHandler::authenticated();
}
