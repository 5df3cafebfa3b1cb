/*
 * Registers one NotificationsManager for the scope, which also serves as permission interface and
 * start hook.
 */
#include "game/notifications/RegisterNotifications.h"

#include "game/notifications/NotificationsManager.h"

namespace critters {

void RegisterNotifications(Scope& scope) {
	scope.Singleton<NotificationsManager>().AlsoAs<INotificationsManager, IStartHook>();
}

} // namespace critters
