#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/notifications/INotificationCenter.h"
#include "velmora/platform/notifications/NotificationAnalytics.h"
#include "velmora/platform/notifications/NotificationImageHandler.h"

namespace velmora {

// Schedules notifications on the device and reports their delivery to analytics: immediately while the app is running,
// otherwise at the next start.
class NotificationCenter : public Owned, public INotificationCenter, public IDisposable {
public:
	NotificationCenter(NotificationCenterOptions options, std::shared_ptr<IPlatformLogger> logger,
		std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformNetworkingInternal> networking);
	// Registers the channels, and reports what happened while the app was not running.
	void Initialize();
	void Dispose() override;

	AuthorizationStatus authorizationStatus() const override;
	void RequestAuthorization() override;
	IEventBinder<AuthorizationStatus>& authorizationChanged() override { return authorizationChanged_; }
	void OpenSettings() override;
	Result<std::string> ScheduleLocalNotification(const std::shared_ptr<Notification>& notification) override;
	Result<std::vector<std::string>> ScheduleLocalNotifications(
		const std::vector<std::shared_ptr<Notification>>& notifications) override;
	Result<> CancelScheduledNotification(const std::string& id) override;
	Result<> CancelScheduledNotifications(const std::vector<std::string>& ids) override;
	void CancelAllScheduledNotifications() override;
	void ClearNotificationsFromStatusBar() override;
	std::vector<Task<Result<std::string>>> PreloadRemoteImageURLs(const std::vector<std::string>& urls) override;
	void ClearCachedImages() override { imageHandler->ClearCachedImages(); }
	IEventBinder<NotificationData>& notificationReceived() override { return notificationReceived_; }
	std::optional<NotificationData> TryGetLastInteractedNotification() const override;

private:
	Result<std::vector<std::string>> Schedule(const std::vector<std::shared_ptr<Notification>>& notifications);
	Result<std::string> ScheduleOne(Notification& notification);
	Result<> ProcessNotificationImage(Notification& notification) const;
	Result<> Cancel(const std::vector<std::string>& ids);
	void OnAuthorizationAnswer(NotificationPermission permission);
	void ProcessOpenedNotification() const;
	void ProcessCachedNotifications();
	void OnNotificationReceived(const LocalNotification& notification);

	const NotificationCenterOptions options;
	std::shared_ptr<IPlatformLogger> logger;
	NotificationAnalytics analytics;
	NotificationCache cache{"ScheduledNotifications.json"};
	std::shared_ptr<NotificationImageHandler> imageHandler;
	BindableEvent<AuthorizationStatus> authorizationChanged_{true};
	BindableEvent<NotificationData> notificationReceived_{true};
	Disposables disposables;
	bool isDisposed = false;
};

} // namespace velmora
