#pragma once

#include "velmora/platform/notifications/INotificationCenter.h"

namespace critters {

// The permission to show system notifications.
class INotificationsManager {
public:
	virtual ~INotificationsManager() = default;
	virtual AuthorizationStatus GetAuthorizationStatus() const = 0;
	// Returns immediately. The status changes when the player answers.
	virtual void RequestAuthorization() = 0;
};

} // namespace critters
