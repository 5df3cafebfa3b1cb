#pragma once

#include "engine/tasks/Task.h"
#include "platform/notifications/INotificationCenter.h"

// Asks the player for the permission to notify, through the system's own dialogue, and waits for the answer. After a
// minute without one the present status counts.
Task<Velmora::AuthorizationStatus> AskForNotifications(
	std::shared_ptr<Velmora::INotificationCenter> center, CancellationToken cancellation);
