#pragma once

#include "engine/tasks/Task.h"
#include "platform/notifications/INotificationCenter.h"

// Asks the player for the permission to show notifications, and waits for the answer. After a timeout of one minute it
// returns the present status.
Task<Velmora::AuthorizationStatus> AskForNotifications(
	std::shared_ptr<Velmora::INotificationCenter> center, CancellationToken cancellation);
