#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/notifications/Notification.h"

#include <vector>

namespace velmora {

// Schedules local notifications, which the device shows even when the app is closed. After the platform was disposed,
// what returns a Result fails. Main thread only.
class INotificationCenter {
public:
	virtual ~INotificationCenter() = default;

	virtual AuthorizationStatus authorizationStatus() const = 0;
	// The player's answer raises authorizationChanged. Nothing is raised if permission was already granted.
	virtual void RequestAuthorization() = 0;
	virtual IEventBinder<AuthorizationStatus>& authorizationChanged() = 0;
	virtual void OpenSettings() = 0;

	// Returns the notification's id. Fills in the default channel and the local path of the image.
	virtual Result<std::string> ScheduleLocalNotification(const std::shared_ptr<Notification>& notification) = 0;
	// Schedules either all notifications or none.
	virtual Result<std::vector<std::string>> ScheduleLocalNotifications(
		const std::vector<std::shared_ptr<Notification>>& notifications) = 0;
	virtual Result<> CancelScheduledNotification(const std::string& id) = 0;
	// Cancels as many as possible. The error names those that failed.
	virtual Result<> CancelScheduledNotifications(const std::vector<std::string>& ids) = 0;
	virtual void CancelAllScheduledNotifications() = 0;
	virtual void ClearNotificationsFromStatusBar() = 0;

	// Downloads images, since scheduling only uses cached ones. Each task returns the image's local path.
	virtual std::vector<Task<Result<std::string>>> PreloadRemoteImageURLs(const std::vector<std::string>& urls) = 0;
	virtual void ClearCachedImages() = 0;

	// Raised when a notification is shown while the app is running.
	virtual IEventBinder<NotificationData>& notificationReceived() = 0;
	// The notification through which the player opened the app, if any.
	virtual std::optional<NotificationData> TryGetLastInteractedNotification() const = 0;
};

} // namespace velmora
