#include "platform/notifications/NotificationCenter.h"

#include "base/Exception.h"
#include "base/events/WhileAlive.h"
#include "base/text/Format.h"
#include "engine/phone/LocalNotifications.h"

namespace Velmora {

namespace {

ILocalNotifications& TheDevice() { return ILocalNotifications::Current(); }

LocalNotificationChannel ForDevice(const NotificationChannel& channel) {
	LocalNotificationChannel made;
	made.id = channel.id;
	made.name = channel.name;
	made.description = channel.description;
	made.group = channel.group;
	made.importance = static_cast<LocalNotificationImportance>(channel.notificationImportance);
	made.canBypassDoNotDisturb = channel.canBypassDnd;
	made.canShowBadge = channel.canShowBadge;
	made.enableLights = channel.enableLights;
	made.enableVibration = channel.enableVibration;
	made.vibrationPattern = channel.vibrationPattern;
	made.visibility = static_cast<LocalNotificationVisibility>(channel.lockScreenVisibility);
	return made;
}

LocalNotification ForDevice(const Notification& notification) {
	LocalNotification made;
	made.channelId = notification.channelId.value_or("");
	made.title = notification.title;
	made.text = notification.description;
	made.smallIcon = notification.appIconId;
	made.largeIcon = notification.additionalIconId.value_or("");
	made.fireTime = notification.fireTime;
	return made;
}

} // namespace

NotificationCenter::NotificationCenter(NotificationCenterOptions options) : options(std::move(options)) {
	for (const auto& channel : this->options.channelData) TheDevice().RegisterChannel(ForDevice(channel));
}

AuthorizationStatus NotificationCenter::authorizationStatus() const {
	if (TheDevice().permission() == NotificationPermission::Granted) return AuthorizationStatus::Authorized;
	return wasAsked ? AuthorizationStatus::Denied : AuthorizationStatus::NotDetermined;
}

void NotificationCenter::RequestAuthorization() {
	TheDevice().RequestPermission(WhileAlive(this, [this](NotificationPermission) {
		wasAsked = true;
		authorizationChanged_.Set(authorizationStatus());
	}));
}

Result<std::vector<std::string>> NotificationCenter::ScheduleLocalNotifications(
	const std::vector<std::shared_ptr<Notification>>& notifications) {
	if (authorizationStatus() != AuthorizationStatus::Authorized) {
		return std::make_exception_ptr(
			InvalidOperationException("Attempting to schedule local notifications without "
									  "authorization, please call RequestAuthorization first."));
	}
	std::vector<int> scheduled;
	for (const auto& notification : notifications) {
		if (!notification->channelId && !options.channelData.empty()) {
			notification->channelId = options.channelData[0].id;
		}
		const int id = TheDevice().Schedule(ForDevice(*notification));
		if (id < 0) {
			for (const int earlier : scheduled) TheDevice().Cancel(earlier);
			return std::make_exception_ptr(InvalidOperationException("The device takes no notifications"));
		}
		scheduled.push_back(id);
	}
	std::vector<std::string> ids;
	for (const int id : scheduled) ids.push_back(Format("{0}", id));
	return ids;
}

void NotificationCenter::CancelAllScheduledNotifications() { TheDevice().CancelAll(); }

} // namespace Velmora
