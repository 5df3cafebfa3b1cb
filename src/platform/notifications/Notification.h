#pragma once

#include "base/DateTime.h"
#include "base/Enum.h"
#include "engine/Color.h"
#include "platform/core/Result.h"

#include <memory>
#include <optional>

namespace Velmora {

ENUM(AuthorizationStatus, NotDetermined, Denied, Authorized);
ENUM(NotificationStyle, None, BigPictureStyle, BigTextStyle);
// What becomes of a notification whose picture cannot be had.
ENUM(NotificationImageFallback, DoNotShow, ShowWithoutImage);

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

// Makes a notification step by step. Build says what is wrong with it.
class NotificationBuilder {
public:
	// In characters.
	static constexpr std::size_t MaxTitleSize = 50;
	static constexpr std::size_t MaxDescriptionSize = 150;

	static NotificationBuilder Create(std::string title, std::string description);

	NotificationBuilder& WithDateTimeTrigger(DateTime dateTime);
	NotificationBuilder& WithCustomChannel(std::string channelId);
	NotificationBuilder& WithCampaign(std::string campaignId);
	NotificationBuilder& WithAppIcon(std::string iconId, const Color& color = {0, 0, 0, 0});
	NotificationBuilder& WithAdditionalIcon(std::string iconId);
	NotificationBuilder& WithStyle(NotificationStyle style);
	NotificationBuilder& WithImageURL(std::string url, NotificationImageFallback fallback);
	NotificationBuilder& WithCustomId(std::string customId);

	Result<std::shared_ptr<Notification>> Build() const;

private:
	std::shared_ptr<Notification> notification = std::make_shared<Notification>();
	bool hasTrigger = false;
};

} // namespace Velmora
