#include "velmora/engine/phone/desktop/DesktopNotifications.h"

#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/MainThread.h"

#include <algorithm>

namespace velmora {

namespace {

// Deliveries that nobody asked for are forgotten after this time.
constexpr double DaysKept = 30;

bool IsDelivered(const LocalNotification& notification) { return notification.fireTime.ToUtc() <= DateTime::UtcNow(); }

} // namespace

void LocalNotificationChannel::List(Members& m) {
	m("Id", id)("Name", name)("Description", description)("Group", group)("Importance", importance);
	m("CanBypassDoNotDisturb", canBypassDoNotDisturb)("CanShowBadge", canShowBadge)("EnableLights", enableLights);
	m("EnableVibration", enableVibration)("VibrationPattern", vibrationPattern)("Visibility", visibility);
}

void LocalNotification::List(Members& m) {
	m("Id", id)("ChannelId", channelId)("Title", title)("Text", text)("SmallIcon", smallIcon)("LargeIcon", largeIcon);
	m("Style", style)("Number", number)("ClosesWhenTapped", closesWhenTapped)("Color", color);
	m("PicturePath", picturePath)("PictureSummary", pictureSummary)("Data", data)("FireTime", fireTime);
	m("DeliveryTime", deliveryTime);
}

void DesktopNotifications::Content::List(Members& m) {
	m("LastId", lastId)("Channels", channels)("Notifications", notifications);
}

std::shared_ptr<ILocalNotifications> ILocalNotifications::MakeDefault() {
	return Make<DesktopNotifications>(Files::Join(Folders::Current().device, "notifications.json"));
}

void DesktopNotifications::Receive(int id) {
	LocalNotification* notification = Find(id);
	if (!notification) return;
	notification->fireTime = DateTime::UtcNow();
	notification->deliveryTime = notification->fireTime;
	Save();
	received_.Set(LocalNotification(*notification));
}

void DesktopNotifications::Tap(int id) {
	if (const LocalNotification* notification = Find(id)) lastTapped_ = *notification;
}

std::vector<LocalNotification> DesktopNotifications::scheduled() {
	std::vector<LocalNotification> due = content().notifications;
	std::erase_if(due, IsDelivered);
	return due;
}

NotificationPermission DesktopNotifications::permission() const {
	return isPermitted ? NotificationPermission::Granted : NotificationPermission::Denied;
}

void DesktopNotifications::RequestPermission(std::function<void(NotificationPermission)> receiver) {
	MainThread::Post([self = SharedFrom(this), receiver] {
		self->isPermitted = self->answer == NotificationPermission::Granted;
		receiver(self->answer);
	});
}

std::vector<LocalNotificationChannel> DesktopNotifications::channels() const { return content().channels; }

// Apps register their channels at each start, so they are written together with the next notification.
void DesktopNotifications::RegisterChannel(const LocalNotificationChannel& channel) {
	auto& channels = content().channels;
	const auto present = std::ranges::find(channels, channel.id, &LocalNotificationChannel::id);
	if (present == channels.end())
		channels.push_back(channel);
	else
		*present = channel;
}

void DesktopNotifications::DeleteChannel(const std::string& id) {
	std::erase_if(content().channels, [&](const LocalNotificationChannel& channel) { return channel.id == id; });
	Save();
}

int DesktopNotifications::Schedule(const LocalNotification& notification) {
	const DateTime oldest = DateTime::UtcNow().AddDays(-DaysKept);
	std::erase_if(
		content().notifications, [&](const LocalNotification& each) { return each.fireTime.ToUtc() < oldest; });
	LocalNotification added = notification;
	added.id = ++content().lastId;
	content().notifications.push_back(std::move(added));
	if (Save()) return content().lastId;
	content().notifications.pop_back(); // it would be lost with the process
	return -1;
}

LocalNotificationStatus DesktopNotifications::StatusOf(int id) {
	const LocalNotification* notification = Find(id);
	if (!notification) return LocalNotificationStatus::Unknown;
	return IsDelivered(*notification) ? LocalNotificationStatus::Delivered : LocalNotificationStatus::Scheduled;
}

void DesktopNotifications::Cancel(int id) {
	std::erase_if(
		content().notifications, [id](const LocalNotification& each) { return each.id == id && !IsDelivered(each); });
	Save();
}

void DesktopNotifications::CancelAll() {
	std::erase_if(content().notifications, [](const LocalNotification& each) { return !IsDelivered(each); });
	Save();
}

std::optional<DateTime> DesktopNotifications::TakeDeliveryTime(int id) {
	const LocalNotification* notification = Find(id);
	if (!notification || !IsDelivered(*notification)) return std::nullopt;
	const DateTime time = notification->fireTime.ToUtc();
	std::erase_if(content().notifications, [id](const LocalNotification& each) { return each.id == id; });
	Save();
	return time;
}

DesktopNotifications::Content& DesktopNotifications::content() const {
	if (isRead) return content_;
	isRead = true;
	Log::Guard("reading notifications", [this] {
		if (Files::Exists(path)) content_ = FromJson<Content>(Files::ReadAllText(path));
	});
	return content_;
}

LocalNotification* DesktopNotifications::Find(int id) {
	auto& all = content().notifications;
	const auto found = std::find_if(
		all.begin(), all.end(), [id](const LocalNotification& each) { return each.id == id; });
	return found == all.end() ? nullptr : &*found;
}

bool DesktopNotifications::Save() {
	return Log::Guard(
		"keeping notifications", [this] { Files::WriteAllText(path, ToJson(content_, JsonStyle::Indented)); });
}

} // namespace velmora
