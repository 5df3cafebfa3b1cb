#pragma once

#include "velmora/platform/notifications/NotificationChannel.h"

namespace velmora {

// Selects the analytics events to send.
struct NotificationCenterAnalyticsOptions {
	bool permissionStatus = true;
	bool channelsStatus = true;
	bool notificationScheduled = true;
	bool notificationCanceled = true;
	bool notificationOpened = true;
	bool notificationDelivered = true;
};

struct NotificationCenterOptions {
	explicit NotificationCenterOptions(std::vector<NotificationChannel> channels) : channelData(std::move(channels)) {}
	NotificationCenterOptions(bool sendAnalytics, std::vector<NotificationChannel> channels)
		: channelData(std::move(channels)),
		  sendNotificationAnalytics(sendAnalytics),
		  analyticsOptions{true, sendAnalytics, sendAnalytics, sendAnalytics, sendAnalytics, sendAnalytics} {}
	NotificationCenterOptions(
		NotificationCenterAnalyticsOptions analyticsOptions, std::vector<NotificationChannel> channels)
		: channelData(std::move(channels)), analyticsOptions(analyticsOptions) {}
	NotificationCenterOptions(NotificationCenterAnalyticsOptions analyticsOptions, bool usePushNotifications,
		std::vector<NotificationChannel> channels)
		: usePushNotifications(usePushNotifications),
		  channelData(std::move(channels)),
		  analyticsOptions(analyticsOptions) {}

	bool usePushNotifications = false;
	std::vector<NotificationChannel> channelData;
	bool sendNotificationAnalytics = true;
	NotificationCenterAnalyticsOptions analyticsOptions;
};

} // namespace velmora
