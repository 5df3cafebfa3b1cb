#pragma once

#include "base/Enum.h"
#include "base/time/DateTime.h"
#include "engine/math/Color.h"

#include <array>
#include <optional>
#include <string>

namespace Velmora {

ENUM(AuthorizationStatus, NotDetermined, Denied, Authorized);
ENUM(NotificationStyle, None, BigPictureStyle, BigTextStyle);
// What becomes of a notification whose picture cannot be had.
ENUM(NotificationImageFallback, DoNotShow, ShowWithoutImage);

struct NotificationImageFallbacks {
	static constexpr std::array<NotificationImageFallback, 2> All() {
		return {NotificationImageFallback::DoNotShow, NotificationImageFallback::ShowWithoutImage};
	}
};

// A notification that the device shows at a given time.
struct Notification {
	std::string title;
	std::string description;
	Color color{0, 0, 0, 0};
	std::optional<std::string> channelId; // absent: the first channel
	DateTime fireTime;                    // without a kind it is local
	std::optional<std::string> campaignId;
	std::string appIconId;
	std::optional<std::string> additionalIconId;
	NotificationStyle style{};
	std::string imageURL;
	NotificationImageFallback notificationImageFallbackStrategy{};
	std::optional<std::string> customId;
};

ENUM(NotificationSource, Unknown, Local, Remote);

// A notification that the device reports as received or opened.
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

} // namespace Velmora
