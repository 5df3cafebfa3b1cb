#include "game/notifications/RegisterNotifications.h"

#include "game/notifications/NotificationsManager.h"

void RegisterNotifications(Scope& scope) {
	scope.Singleton<NotificationsManager>().AlsoAs<INotificationsManager, IStartHook>();
}
