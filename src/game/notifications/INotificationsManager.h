#pragma once

#include "platform/notifications/INotificationCenter.h"

// The permission to show system notifications.
class INotificationsManager {
public:
	virtual ~INotificationsManager() = default;
	virtual Velmora::AuthorizationStatus GetAuthorizationStatus() const = 0;
	// Returns immediately. The status changes when the player answers.
	virtual void RequestAuthorization() = 0;
};
