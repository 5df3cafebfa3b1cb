/*
 * Translates channels and notifications into the device's types and reads delivered notifications
 * back. What the device has no field for travels as JSON in the notification's data:
 * ToDeviceNotification writes it and ToNotificationData parses it, both through IntentData, so the
 * two must keep the same keys.
 */
#include "velmora/platform/notifications/DeviceNotifications.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"

namespace velmora {

namespace {

LocalNotificationChannel ForDevice(const NotificationChannel& channel) {
	LocalNotificationChannel made;
	made.id = channel.id;
	made.name = channel.name;
	made.description = channel.description;
	made.group = channel.group;
	// The cast carries over the bare number, so the values of both enums have to match. The same
	// holds for the visibility and the notification style.
	made.importance = static_cast<LocalNotificationImportance>(channel.notificationImportance);
	made.canBypassDoNotDisturb = channel.canBypassDnd;
	made.canShowBadge = channel.canShowBadge;
	made.enableLights = channel.enableLights;
	made.enableVibration = channel.enableVibration;
	made.vibrationPattern = channel.vibrationPattern;
	made.visibility = static_cast<LocalNotificationVisibility>(channel.lockScreenVisibility);
	return made;
}

struct IntentData {
	std::optional<std::string> campaignId{};
	NotificationSource source{};
	std::string customId{};

	void List(Members& m) {
		m("campaign_id", campaignId)("source", source).AsName()("custom_id", customId).OmitEmpty();
	}
};

} // namespace

void ReconcileChannels(const std::vector<NotificationChannel>& channels) {
	ILocalNotifications& device = ILocalNotifications::Current();
	for (const LocalNotificationChannel& present : device.channels()) {
		// Compares whole channels, not just ids. A channel whose name alone has changed is deleted
		// here and registered anew below; with an empty list, every channel of the device is
		// deleted.
		if (std::ranges::none_of(channels, [&](const auto& wanted) { return Equals(ForDevice(wanted), present); }))
			device.DeleteChannel(present.id);
	}
	for (const NotificationChannel& channel : channels) device.RegisterChannel(ForDevice(channel));
}

LocalNotification ToDeviceNotification(const Notification& notification) {
	LocalNotification made;
	made.channelId = notification.channelId.value_or("");
	made.title = notification.title;
	made.text = notification.description;
	made.fireTime = notification.fireTime;
	made.style = static_cast<LocalNotificationStyle>(notification.style);
	made.color = {notification.color.red, notification.color.green, notification.color.blue, notification.color.alpha};
	made.smallIcon = notification.appIconId;
	made.largeIcon = notification.additionalIconId.value_or("");
	if (!IsBlank(notification.imageURL)) {
		// Passed on unchanged as a path, so imageURL must hold the local path by now. A blank one
		// leaves both picture fields at their defaults.
		made.picturePath = notification.imageURL;
		made.pictureSummary = notification.description;
	}
	made.data = ToJson(
		IntentData{notification.campaignId, NotificationSource::Local, notification.customId.value_or("")});
	return made;
}

NotificationData ToNotificationData(const LocalNotification& notification) {
	NotificationData data{
		std::to_string(notification.id), notification.channelId, notification.title, notification.text};
	data.fireDate = notification.fireTime;
	data.deliveryDate = notification.deliveryTime;
	try {
		// Parsed completely before the first field is assigned, so a failure cannot leave the
		// three fields half filled.
		const auto intent = FromJson<IntentData>(notification.data);
		data.campaignId = intent.campaignId;
		data.source = intent.source;
		// An unset custom id was written as empty text, which is omitted from the JSON. It becomes
		// unset again here instead of an empty string.
		if (!intent.customId.empty()) data.customId = intent.customId;
	} catch (const JsonException&) {
		// The data was written by another version of the app or by a push service.
	}
	return data;
}

} // namespace velmora
