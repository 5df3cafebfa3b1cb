#pragma once

#include "velmora/engine/phone/LocalNotifications.h"

namespace velmora {

// The desktop's local notifications: kept in a file and never shown. One that is due by the device's clock counts as
// delivered. A test acts as the player through Receive and Tap.
class DesktopNotifications : public Owned, public ILocalNotifications {
public:
	explicit DesktopNotifications(std::string path) : path(std::move(path)) {}

	NotificationPermission answer = NotificationPermission::Granted; // to every request
	bool isPermitted = true;

	// The notification is shown while the app runs, or opens it.
	void Receive(int id);
	void Tap(int id);
	std::vector<LocalNotification> scheduled();

	NotificationPermission permission() const override;
	void RequestPermission(std::function<void(NotificationPermission)> receiver) override;
	std::vector<LocalNotificationChannel> channels() const override;
	void RegisterChannel(const LocalNotificationChannel& channel) override;
	void DeleteChannel(const std::string& id) override;
	int Schedule(const LocalNotification& notification) override;
	LocalNotificationStatus StatusOf(int id) override;
	void Cancel(int id) override;
	void CancelAll() override;
	void ClearDelivered() override {}
	std::optional<DateTime> TakeDeliveryTime(int id) override;
	std::optional<LocalNotification> lastTapped() const override { return lastTapped_; }
	IEventBinder<LocalNotification>& received() override { return received_; }
	void OpenSettings() override {}

private:
	struct Content {
		int lastId = 0;
		std::vector<LocalNotificationChannel> channels;
		std::vector<LocalNotification> notifications;
		void List(Members& m);
	};

	Content& content() const;
	LocalNotification* Find(int id);
	bool Save();

	std::string path;
	mutable Content content_;
	mutable bool isRead = false;
	std::optional<LocalNotification> lastTapped_;
	BindableEvent<LocalNotification> received_{true};
};

} // namespace velmora
