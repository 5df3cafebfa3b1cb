/*
 * Turns notification events into named analytics events with text parameters. Describe builds the
 * part shared by events about a single notification, DescribeDelivery adds the delivery to it, and
 * the public methods add what is specific to them. All of them end in Send, which alone decides
 * whether the event goes out, so parameters are built even for events that are switched off.
 */
#include "velmora/platform/notifications/NotificationAnalytics.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/core/DateExtensions.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

namespace {

AnalyticsParameters Describe(
	const std::string& id, const ScheduledNotification& notification, const AnalyticsParameters& further = {}) {
	// Unset ids are sent as empty text, not left out, so the set of parameter names does not
	// depend on the notification.
	AnalyticsParameters parameters{{"unique_id", id}, {"channel", notification.channelId.value_or("")},
		{"campaign_id", notification.campaignId.value_or("")}, {"custom_id", notification.customId.value_or("")}};
	for (const auto& [name, value] : further) parameters.Set(name, value);
	parameters.Set("scheduled_date", ToISO8601String(notification.fireDate));
	return parameters;
}

AnalyticsParameters DescribeDelivery(
	const std::string& id, const ScheduledNotification& notification, DateTime deliveryDate, bool background) {
	AnalyticsParameters parameters = Describe(id, notification, {{"background", TextOf(background)}});
	parameters.Set("delivery_date", ToISO8601String(deliveryDate));
	return parameters;
}

} // namespace

// If notification analytics are switched off as a whole, the pointer stays null and Send drops
// every event, whatever the individual options say.
NotificationAnalytics::NotificationAnalytics(
	std::shared_ptr<IAnalytics> analytics, const NotificationCenterOptions& centerOptions)
	: analytics(centerOptions.sendNotificationAnalytics ? std::move(analytics) : nullptr),
	  options(centerOptions.analyticsOptions) {}

void NotificationAnalytics::Send(bool isWanted, const std::string& name, const AnalyticsParameters& parameters) const {
	if (analytics && isWanted) analytics->SendEvent("notifications:" + name, parameters);
}

void NotificationAnalytics::PermissionStatus(AuthorizationStatus status) const {
	// The stored flag counts only while permission is missing. If it is still 1 after the player
	// has granted permission, false is reported. A flag that was never stored reads as 0.
	const bool dontAskAgain = status != AuthorizationStatus::Authorized &&
		Preferences::Current().GetInteger(DontAskAgainKey, 0) != 0;
	Send(options.permissionStatus, "PermissionStatus",
		{{"status", status == AuthorizationStatus::NotDetermined ? "unknown" : ToLower(Format("{0}", status))},
			{"dont_ask_again", TextOf(dontAskAgain)}});
}

void NotificationAnalytics::ChannelStatus(const std::vector<LocalNotificationChannel>& channels) const {
	AnalyticsParameters parameters;
	// Each channel becomes a parameter named by its id, whose value tells whether its importance
	// is anything but None. Without channels the event is sent with no parameters.
	for (const auto& channel : channels)
		parameters.Set(channel.id, TextOf(channel.importance != LocalNotificationImportance::None));
	Send(options.channelsStatus, "ChannelStatus", parameters);
}

void NotificationAnalytics::NotificationCanceled(const std::string& id) const {
	Send(options.notificationCanceled, "NotificationCanceled", {{"unique_id", id}});
}

void NotificationAnalytics::BulkNotificationsCanceled(const std::vector<std::string>& ids) const {
	// Uses the same option as the single cancellation, but sends one event for all ids: 1, 2 and 3
	// go out as "1,2,3".
	Send(options.notificationCanceled, "BulkNotificationCanceled", {{"unique_ids", Join(ids, ",")}});
}

void NotificationAnalytics::NotificationScheduled(const std::string& id, const Scheduled& notification) const {
	Send(options.notificationScheduled, "NotificationScheduled", Describe(id, notification));
}

void NotificationAnalytics::BulkNotificationsScheduled(
	const std::vector<std::string>& ids, const std::vector<Scheduled>& notifications) const {
	// Collects one parameter across all notifications. An unset value still adds an empty entry,
	// so the collected values keep the order and number of the notifications. The empty id given
	// to Describe does no harm, as unique_id is not read from the result; the ids are joined
	// separately.
	const auto joined = [&](const char* parameter) {
		std::vector<std::string> values;
		for (const Scheduled& notification : notifications) values.push_back(Describe({}, notification).At(parameter));
		return Join(values, ",");
	};
	Send(options.notificationScheduled, "BulkNotificationScheduled",
		{{"unique_ids", Join(ids, ",")}, {"channel_ids", joined("channel")}, {"campaign_ids", joined("campaign_id")},
			{"custom_ids", joined("custom_id")}, {"scheduled_dates", joined("scheduled_date")}});
}

void NotificationAnalytics::NotificationDelivered(
	const std::string& id, const Scheduled& notification, DateTime deliveryDate, bool background) const {
	Send(options.notificationDelivered, "NotificationDelivered",
		DescribeDelivery(id, notification, deliveryDate, background));
}

void NotificationAnalytics::NotificationOpened(
	const std::string& id, const Scheduled& notification, DateTime deliveryDate, bool background) const {
	AnalyticsParameters parameters = DescribeDelivery(id, notification, deliveryDate, background);
	// The opening time is the moment of this call, in UTC, so the event should be reported as soon
	// as the opening is noticed.
	parameters.Set("opened_date", ToISO8601String(DateTime::UtcNow()));
	Send(options.notificationOpened, "NotificationOpened", parameters);
}

void NotificationAnalytics::NotificationDeliveredAbnormally(const std::string& id, const Scheduled& notification,
	LocalNotificationStatus status, std::optional<DateTime> deliveryDate) const {
	// Background is fixed to true here, and the status is added to show the contradiction. A
	// missing delivery date is sent as the text "null". The event shares its option with normal
	// deliveries.
	AnalyticsParameters parameters = Describe(
		id, notification, {{"background", TextOf(true)}, {"status", Format("{0}", status)}});
	parameters.Set("delivery_date", deliveryDate ? ToISO8601String(*deliveryDate) : "null");
	Send(options.notificationDelivered, "NotificationDeliveredAbnormally", parameters);
}

} // namespace velmora
