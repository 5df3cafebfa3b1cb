#pragma once

#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/platform/notifications/Notification.h"
#include "velmora/platform/notifications/NotificationChannel.h"

namespace velmora {

// Converts between the platform's notifications and those of the device's scheduler.

// Registers these channels, after deleting all channels of the device that are missing or different here.
void ReconcileChannels(const std::vector<NotificationChannel>& channels);
// Campaign id, source and custom id are stored as JSON in the notification's data.
LocalNotification ToDeviceNotification(const Notification& notification);
// If the data cannot be parsed, these three fields stay empty.
NotificationData ToNotificationData(const LocalNotification& notification);

} // namespace velmora
