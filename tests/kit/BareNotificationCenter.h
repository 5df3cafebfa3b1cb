#pragma once

#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/notifications/NotificationCenter.h"

// The real notification center without the rest of the platform SDK: no analytics and no pictures.
inline std::shared_ptr<NotificationCenter> BareNotificationCenter() {
	return Make<NotificationCenter>(NotificationCenterOptions(std::vector<NotificationChannel>()),
		PlatformLoggerBuilder({}, {}).Build(), nullptr, nullptr);
}
