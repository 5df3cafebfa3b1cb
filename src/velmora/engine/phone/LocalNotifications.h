#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace velmora {

class Members;

ENUM(NotificationPermission, Granted, Denied, DeniedForGood);
ENUM(LocalNotificationStatus, Unavailable = -1, Unknown, Scheduled, Delivered);
ENUM(LocalNotificationStyle, None, BigPicture, BigText);
ENUM(LocalNotificationImportance, None, Low = 2, Default, High);
ENUM(LocalNotificationVisibility, Secret = -1, Private, Public);

// A kind of notifications that the player can switch off in the system's settings.
struct LocalNotificationChannel {
	std::string id;
	std::string name;
	std::string description;
	std::string group;
	LocalNotificationImportance importance = LocalNotificationImportance::Default;
	bool canBypassDoNotDisturb = false;
	bool canShowBadge = true;
	bool enableLights = false;
	bool enableVibration = true;
	std::vector<std::int64_t> vibrationPattern;
	LocalNotificationVisibility visibility = LocalNotificationVisibility::Public;

	void List(Members& m);
};

// One notification: what it shows, and when.
struct LocalNotification {
	int id = 0; // given when scheduled
	std::string channelId;
	std::string title;
	std::string text;
	std::string smallIcon;
	std::string largeIcon;
	LocalNotificationStyle style = LocalNotificationStyle::None;
	int number = 1;
	bool closesWhenTapped = true;
	std::vector<float> color; // red, green, blue, alpha; empty: the system's
	std::string picturePath;  // shown large under the text
	std::string pictureSummary;
	std::string data; // the app's payload, returned with the notification
	DateTime fireTime;
	std::optional<DateTime> deliveryTime;

	void List(Members& m);
};

// Notifications that the device shows at a later time, whether or not the app still runs.
class ILocalNotifications : public ProcessWide<ILocalNotifications> {
public:
	virtual ~ILocalNotifications() = default;
	// On a desktop: DesktopNotifications.
	static std::shared_ptr<ILocalNotifications> MakeDefault();

	virtual NotificationPermission permission() const = 0;
	// Calls back once, on the main thread at an update point.
	virtual void RequestPermission(std::function<void(NotificationPermission)> receiver) = 0;

	virtual std::vector<LocalNotificationChannel> channels() const = 0;
	// Replaces a channel of the same id.
	virtual void RegisterChannel(const LocalNotificationChannel& channel) = 0;
	virtual void DeleteChannel(const std::string& id) = 0;

	// The notification's id, -1 when notifications are unavailable or the device cannot keep it.
	virtual int Schedule(const LocalNotification& notification) = 0;
	virtual LocalNotificationStatus StatusOf(int id) = 0;
	virtual void Cancel(int id) = 0;
	virtual void CancelAll() = 0;
	// Takes away what the device shows now.
	virtual void ClearDelivered() = 0;
	// When the notification was shown. A second call returns nothing.
	virtual std::optional<DateTime> TakeDeliveryTime(int id) = 0;
	// The notification through which the player opened the app last.
	virtual std::optional<LocalNotification> lastTapped() const = 0;
	// One was shown while the app ran.
	virtual IEventBinder<LocalNotification>& received() = 0;
	virtual void OpenSettings() = 0;
};

} // namespace velmora
