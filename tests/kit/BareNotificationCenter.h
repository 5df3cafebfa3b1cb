#pragma once

#include "platform/core/logging/PlatformLoggerBuilder.h"
#include "platform/notifications/NotificationCenter.h"

// The real notification center without the rest of the platform SDK: no analytics and no pictures.
inline std::shared_ptr<Velmora::NotificationCenter> BareNotificationCenter() {
	using namespace Velmora;
	return Make<NotificationCenter>(NotificationCenterOptions(std::vector<NotificationChannel>()),
		PlatformLoggerBuilder({}, {}).Build(), nullptr, nullptr);
}
