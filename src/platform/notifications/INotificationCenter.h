#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/core/Result.h"
#include "platform/notifications/Notification.h"

#include <vector>

namespace Velmora {

// Shows notifications on the device while the app is not in use. Main thread only.
class INotificationCenter {
public:
	virtual ~INotificationCenter() = default;

	virtual AuthorizationStatus authorizationStatus() const = 0;
	// The answer comes later, as a change of the authorization; none comes when it is given already.
	virtual void RequestAuthorization() = 0;
	virtual IEventBinder<AuthorizationStatus>& authorizationChanged() = 0;
	virtual void OpenSettings() = 0;

	// Gives the id. A notification is changed on the way: it gets its channel, and its picture's local path.
	virtual Result<std::string> ScheduleLocalNotification(const std::shared_ptr<Notification>& notification) = 0;
	// All or none.
	virtual Result<std::vector<std::string>> ScheduleLocalNotifications(
		const std::vector<std::shared_ptr<Notification>>& notifications) = 0;
	virtual Result<> CancelScheduledNotification(const std::string& id) = 0;
	// Cancels all that it can, and names the rest.
	virtual Result<> CancelScheduledNotifications(const std::vector<std::string>& ids) = 0;
	virtual void CancelAllScheduledNotifications() = 0;
	virtual void ClearNotificationsFromStatusBar() = 0;

	// Scheduling never downloads, so a picture has to be preloaded. Each task gives a local path.
	virtual std::vector<Task<Result<std::string>>> PreloadRemoteImageURLs(const std::vector<std::string>& urls) = 0;
	virtual void ClearCachedImages() = 0;

	// One was shown while the app ran.
	virtual IEventBinder<NotificationData>& notificationReceived() = 0;
	// The one through which the player opened the app.
	virtual std::optional<NotificationData> TryGetLastInteractedNotification() const = 0;
};

} // namespace Velmora
