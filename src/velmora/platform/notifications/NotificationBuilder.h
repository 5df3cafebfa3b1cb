#pragma once

#include "velmora/platform/core/Result.h"
#include "velmora/platform/notifications/Notification.h"

#include <memory>

namespace velmora {

// Builds and validates a notification. Build returns an error if it is invalid.
class NotificationBuilder {
public:
	// in characters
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

} // namespace velmora
