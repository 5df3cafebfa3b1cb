/*
 * Declares the reporter for the life of a notification: permission and channels, then scheduling,
 * cancellation, delivery and opening. Each public method builds the parameters of one event and
 * hands them to Send. The object keeps no record of past events, so the order of calls does not
 * matter to it.
 */
#pragma once

#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/notifications/Notification.h"
#include "velmora/platform/notifications/NotificationCache.h"
#include "velmora/platform/notifications/NotificationCenterOptions.h"

namespace velmora {

// Sends the "notifications:" analytics events that are enabled in the options.
class NotificationAnalytics {
public:
	// Preferences key of an integer flag, where anything but 0 means true. This class only reads
	// it.
	static constexpr char DontAskAgainKey[] = "Velmora.Platform.Notifications.DontAskAgain";
	using Scheduled = ScheduledNotification;

	NotificationAnalytics(std::shared_ptr<IAnalytics> analytics, const NotificationCenterOptions& centerOptions);

	void PermissionStatus(AuthorizationStatus status) const;
	void ChannelStatus(const std::vector<LocalNotificationChannel>& channels) const;
	void NotificationCanceled(const std::string& id) const;
	void BulkNotificationsCanceled(const std::vector<std::string>& ids) const;
	void NotificationScheduled(const std::string& id, const Scheduled& notification) const;
	// Both lists must be in the same order, since the event relates them by position only.
	void BulkNotificationsScheduled(
		const std::vector<std::string>& ids, const std::vector<Scheduled>& notifications) const;
	// `background`: whether it happened while the app was not running.
	void NotificationDelivered(
		const std::string& id, const Scheduled& notification, DateTime deliveryDate, bool background) const;
	void NotificationOpened(
		const std::string& id, const Scheduled& notification, DateTime deliveryDate, bool background) const;
	// The device's status contradicts its record of the delivery.
	void NotificationDeliveredAbnormally(const std::string& id, const Scheduled& notification,
		LocalNotificationStatus status, std::optional<DateTime> deliveryDate) const;

private:
	void Send(bool isWanted, const std::string& name, const AnalyticsParameters& parameters) const;

	// Null if analytics are switched off; Send checks this before each use.
	std::shared_ptr<IAnalytics> analytics;
	NotificationCenterAnalyticsOptions options;
};

} // namespace velmora
