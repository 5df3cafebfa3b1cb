#pragma once

#include "engine/phone/LocalNotifications.h"
#include "platform/notifications/Notification.h"
#include "platform/notifications/NotificationChannel.h"

namespace Velmora {

// Between the platform's notifications and those of the device's scheduler.

// Deletes the device's channels that differ from all of these, then registers these.
void ReconcileChannels(const std::vector<NotificationChannel>& channels);
// Campaign, source and custom id travel as JSON in the notification's data.
LocalNotification ToDeviceNotification(const Notification& notification);
// Data that cannot be read leave those three unknown.
NotificationData ToNotificationData(const LocalNotification& notification);

} // namespace Velmora
