#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/notifications/INotificationCenter.h"

namespace critters {

// Asks the player for the permission to show notifications, and waits for the answer. After a timeout of one minute it
// returns the present status.
Task<AuthorizationStatus> AskForNotifications(
	std::shared_ptr<INotificationCenter> center, CancellationToken cancellation);

} // namespace critters
