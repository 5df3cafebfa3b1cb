#pragma once

#include "platform/core/logging/PlatformLoggerBuilder.h"
#include "platform/notifications/NotificationCenter.h"

// The real notification center without a platform around it: no analytics, no pictures.
inline std::shared_ptr<Velmora::NotificationCenter> BareNotificationCenter() {
	using namespace Velmora;
	return Make<NotificationCenter>(NotificationCenterOptions(std::vector<NotificationChannel>()),
		PlatformLoggerBuilder({}, {}).Build(), nullptr, nullptr);
}
