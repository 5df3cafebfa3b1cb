#pragma once

#include "platform/notifications/INotificationCenter.h"

// The system's permission to notify the player.
class INotificationsManager {
public:
	virtual ~INotificationsManager() = default;
	virtual Velmora::AuthorizationStatus GetAuthorizationStatus() const = 0;
	// The answer comes later and changes the status.
	virtual void RequestAuthorization() = 0;
};
