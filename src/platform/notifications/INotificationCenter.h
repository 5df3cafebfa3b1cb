#pragma once

#include "base/events/BindableEvent.h"
#include "platform/core/Result.h"
#include "platform/notifications/Notification.h"

#include <vector>

namespace Velmora {

// Shows notifications on the device while the app is not in use.
class INotificationCenter {
public:
	virtual ~INotificationCenter() = default;
	virtual AuthorizationStatus authorizationStatus() const = 0;
	// The answer comes later.
	virtual void RequestAuthorization() = 0;
	virtual IEventBinder<AuthorizationStatus>& authorizationChanged() = 0;
	// All or none. Gives their ids.
	virtual Result<std::vector<std::string>> ScheduleLocalNotifications(
		const std::vector<std::shared_ptr<Notification>>& notifications) = 0;
	virtual void CancelAllScheduledNotifications() = 0;
};

} // namespace Velmora
