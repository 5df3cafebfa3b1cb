#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/math/Color.h"

#include <array>
#include <optional>
#include <string>

namespace velmora {

ENUM(AuthorizationStatus, NotDetermined, Denied, Authorized);
ENUM(NotificationStyle, None, BigPictureStyle, BigTextStyle);
// What to do if a notification's image is unavailable.
ENUM(NotificationImageFallback, DoNotShow, ShowWithoutImage);

struct NotificationImageFallbacks {
	static constexpr std::array<NotificationImageFallback, 2> All() {
		return {NotificationImageFallback::DoNotShow, NotificationImageFallback::ShowWithoutImage};
	}
};

// A local notification to be shown at a given time.
struct Notification {
	std::string title;
	std::string description;
	Color color{0, 0, 0, 0};
	std::optional<std::string> channelId; // by default the first channel
	DateTime fireTime; // taken as local time if it has no time zone
	std::optional<std::string> campaignId;
	std::string appIconId;
	std::optional<std::string> additionalIconId;
	NotificationStyle style{};
	std::string imageURL;
	NotificationImageFallback notificationImageFallbackStrategy{};
	std::optional<std::string> customId;
};

ENUM(NotificationSource, Unknown, Local, Remote);

// A notification that was received or opened.
struct NotificationData {
	std::string id;
	std::string channelId;
	std::string title;
	std::string description;
	std::optional<std::string> campaignId{};
	NotificationSource source{};
	DateTime fireDate{};
	std::optional<DateTime> deliveryDate{};
	std::optional<std::string> customId{};
};

} // namespace velmora
