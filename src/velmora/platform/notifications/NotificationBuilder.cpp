#include "velmora/platform/notifications/NotificationBuilder.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

namespace velmora {

namespace {

std::exception_ptr Constraint(std::string message) {
	return std::make_exception_ptr(ArgumentException(std::move(message)));
}

std::exception_ptr TooLong(const char* what, std::size_t limit) {
	return Constraint(Format("{0} exceeded the maximum size of {1} characters.", what, limit));
}

} // namespace

NotificationBuilder NotificationBuilder::Create(std::string title, std::string description) {
	NotificationBuilder builder;
	builder.notification->title = std::move(title);
	builder.notification->description = std::move(description);
	return builder;
}

NotificationBuilder& NotificationBuilder::WithDateTimeTrigger(DateTime dateTime) {
	notification->fireTime = dateTime;
	hasTrigger = true;
	return *this;
}

NotificationBuilder& NotificationBuilder::WithCustomChannel(std::string channelId) {
	notification->channelId = std::move(channelId);
	return *this;
}

NotificationBuilder& NotificationBuilder::WithCampaign(std::string campaignId) {
	notification->campaignId = std::move(campaignId);
	return *this;
}

NotificationBuilder& NotificationBuilder::WithAppIcon(std::string iconId, const Color& color) {
	notification->appIconId = std::move(iconId);
	notification->color = color;
	return *this;
}

NotificationBuilder& NotificationBuilder::WithAdditionalIcon(std::string iconId) {
	notification->additionalIconId = std::move(iconId);
	return *this;
}

NotificationBuilder& NotificationBuilder::WithStyle(NotificationStyle style) {
	notification->style = style;
	return *this;
}

NotificationBuilder& NotificationBuilder::WithImageURL(std::string url, NotificationImageFallback fallback) {
	notification->imageURL = std::move(url);
	notification->notificationImageFallbackStrategy = fallback;
	return *this;
}

NotificationBuilder& NotificationBuilder::WithCustomId(std::string customId) {
	notification->customId = std::move(customId);
	return *this;
}

Result<std::shared_ptr<Notification>> NotificationBuilder::Build() const {
	if (Utf16Length(notification->title) > MaxTitleSize) return TooLong("Title", MaxTitleSize);
	if (Utf16Length(notification->description) > MaxDescriptionSize) return TooLong("Description", MaxDescriptionSize);
	if (notification->title.empty()) return Constraint("Title cannot be null or empty.");
	if (notification->description.empty()) return Constraint("Description cannot be null or empty.");
	if (!hasTrigger) {
		return std::make_exception_ptr(InvalidOperationException("Cannot create notification without a trigger"));
	}
	if (!notification->imageURL.empty() && notification->style != NotificationStyle::BigPictureStyle) {
		return Constraint(
			Format("{0} must be {1} when {2} is provided.", "Style", NotificationStyle::BigPictureStyle, "ImageURL"));
	}
	return notification;
}

} // namespace velmora
