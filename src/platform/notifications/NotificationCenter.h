#pragma once

#include "platform/notifications/INotificationCenter.h"
#include "platform/notifications/NotificationCenterOptions.h"

namespace Velmora {

// Hands notifications to the device and registers the channels with it.
class NotificationCenter : public Owned, public INotificationCenter {
public:
	explicit NotificationCenter(NotificationCenterOptions options);

	AuthorizationStatus authorizationStatus() const override;
	void RequestAuthorization() override;
	IEventBinder<AuthorizationStatus>& authorizationChanged() override { return authorizationChanged_; }
	Result<std::vector<std::string>> ScheduleLocalNotifications(
		const std::vector<std::shared_ptr<Notification>>& notifications) override;
	void CancelAllScheduledNotifications() override;

private:
	const NotificationCenterOptions options;
	bool wasAsked = false;
	BindableEvent<AuthorizationStatus> authorizationChanged_{true};
};

} // namespace Velmora
