#include "velmora/platform/notifications/NotificationCenter.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/notifications/DeviceNotifications.h"

namespace velmora {

namespace {

constexpr char DisposedText[] = "The platform was disposed";

ILocalNotifications& TheDevice() { return ILocalNotifications::Current(); }

std::exception_ptr Refusal(const char* message) { return std::make_exception_ptr(InvalidOperationException(message)); }

ScheduledNotification RecordOf(const Notification& notification) {
	return {notification.fireTime, notification.channelId, notification.campaignId, notification.customId};
}

ScheduledNotification RecordOf(const NotificationData& data) {
	return {data.fireDate, data.channelId, data.campaignId, data.customId};
}

Task<Result<std::string>> EmptyUrl() { co_return FailureWith("Empty URL"); }

} // namespace

NotificationCenter::NotificationCenter(NotificationCenterOptions options, std::shared_ptr<IPlatformLogger> logger,
	std::shared_ptr<IAnalytics> analytics, std::shared_ptr<IPlatformNetworkingInternal> networking)
	: options(std::move(options)),
	  logger(std::move(logger)),
	  analytics(std::move(analytics), this->options),
	  imageHandler(Make<NotificationImageHandler>(this->logger, std::move(networking))) {}

void NotificationCenter::Initialize() {
	imageHandler->Initialize();
	Log::Information("[Notification] Android notification bridge initialized.");
	ReconcileChannels(options.channelData);
	analytics.ChannelStatus(TheDevice().channels());
	Log::Information("[Notification] Android channels registered.");
	disposables.Add(TheDevice().received().Bind(this, &NotificationCenter::OnNotificationReceived));
	ProcessOpenedNotification();
	ProcessCachedNotifications();
	logger->LogInfo("Initialized.");
	analytics.PermissionStatus(authorizationStatus());
}

void NotificationCenter::Dispose() {
	isDisposed = true;
	disposables.Dispose();
}

AuthorizationStatus NotificationCenter::authorizationStatus() const {
	return TheDevice().permission() == NotificationPermission::Granted ? AuthorizationStatus::Authorized
																	   : AuthorizationStatus::Denied;
}

void NotificationCenter::RequestAuthorization() {
	logger->LogInfo("Authorization requested.");
	if (authorizationStatus() == AuthorizationStatus::Authorized) return;
	TheDevice().RequestPermission(
		WhileAlive(this, [this](NotificationPermission answer) { OnAuthorizationAnswer(answer); }));
}

void NotificationCenter::OnAuthorizationAnswer(NotificationPermission permission) {
	if (isDisposed) return; // the system dialog may be answered after the platform was disposed
	Preferences::Current().SetInteger(
		NotificationAnalytics::DontAskAgainKey, permission == NotificationPermission::DeniedForGood);
	analytics.PermissionStatus(authorizationStatus());
	authorizationChanged_.Set(authorizationStatus());
}

void NotificationCenter::OpenSettings() { TheDevice().OpenSettings(); }

void NotificationCenter::ClearNotificationsFromStatusBar() { TheDevice().ClearDelivered(); }

Result<std::string> NotificationCenter::ScheduleLocalNotification(const std::shared_ptr<Notification>& notification) {
	const auto ids = Schedule({notification});
	if (!ids.IsSuccessful()) return ids.exception();
	analytics.NotificationScheduled(ids.value().front(), RecordOf(*notification));
	return ids.value().front();
}

Result<std::vector<std::string>> NotificationCenter::ScheduleLocalNotifications(
	const std::vector<std::shared_ptr<Notification>>& notifications) {
	const auto ids = Schedule(notifications);
	if (!ids.IsSuccessful()) return ids;
	std::vector<ScheduledNotification> records;
	for (const auto& notification : notifications) records.push_back(RecordOf(*notification));
	analytics.BulkNotificationsScheduled(ids.value(), records);
	return ids;
}

Result<std::vector<std::string>> NotificationCenter::Schedule(
	const std::vector<std::shared_ptr<Notification>>& notifications) {
	logger->LogInfo(
		"Scheduling {0} notification{1}.", {}, {notifications.size(), notifications.size() >= 2 ? "s" : ""});
	if (isDisposed) return Refusal(DisposedText);
	if (authorizationStatus() != AuthorizationStatus::Authorized)
		return Refusal("Attempting to schedule local notifications without authorization, please call "
					   "RequestAuthorization first.");
	std::vector<std::string> ids;
	for (const auto& notification : notifications) {
		const Result<std::string> id = ScheduleOne(*notification);
		if (!id.IsSuccessful()) {
			Cancel(ids);
			return id.exception();
		}
		ids.push_back(id.value());
	}
	cache.Save();
	return ids;
}

Result<std::string> NotificationCenter::ScheduleOne(Notification& notification) {
	if (!notification.channelId && !options.channelData.empty()) notification.channelId = options.channelData[0].id;
	if (const Result<> image = ProcessNotificationImage(notification); !image.IsSuccessful()) return image.exception();
	const std::string name = notification.customId.value_or(notification.title);
	const int id = TheDevice().Schedule(ToDeviceNotification(notification));
	if (id < 0) {
		const auto failure = Refusal("The device takes no notifications");
		logger->LogError(failure, "Error scheduling notification '" + name + "'");
		return failure;
	}
	cache.scheduledNotifications.Set(std::to_string(id), RecordOf(notification));
	logger->LogDebug("Scheduled notification '" + name + "'");
	return std::to_string(id);
}

Result<> NotificationCenter::ProcessNotificationImage(Notification& notification) const {
	const std::string url = notification.imageURL;
	if (IsBlank(url) || NotificationImageHandler::ExistsLocally(url)) return {};
	const Result<std::string> cached = imageHandler->FetchCachedImage(url);
	if (!cached.IsSuccessful()) {
		if (notification.notificationImageFallbackStrategy != NotificationImageFallback::ShowWithoutImage) {
			logger->LogError("Image '" + url + "' does not exist locally, will not schedule notification.");
			return FailureWith("Missing notification image (" + url + ")");
		}
		logger->LogWarning("Image '" + url + "' does not exist locally, but ShowWithoutImage fallback was used.");
	}
	notification.imageURL = cached.value();
	return {};
}

Result<> NotificationCenter::CancelScheduledNotification(const std::string& id) {
	const Result<> cancelled = Cancel({id});
	if (cancelled.IsSuccessful()) analytics.NotificationCanceled(id);
	return cancelled;
}

Result<> NotificationCenter::CancelScheduledNotifications(const std::vector<std::string>& ids) {
	const Result<> cancelled = Cancel(ids);
	if (cancelled.IsSuccessful()) analytics.BulkNotificationsCanceled(ids);
	return cancelled;
}

Result<> NotificationCenter::Cancel(const std::vector<std::string>& ids) {
	if (isDisposed) return Refusal(DisposedText);
	std::vector<std::string> errors;
	for (const std::string& id : ids) {
		std::int32_t number = 0;
		if (!TryParse(id, number)) {
			errors.push_back(TextOf(std::make_exception_ptr(ArgumentException("The id parameter is invalid."))));
			continue;
		}
		TheDevice().Cancel(number);
		if (!cache.scheduledNotifications.Remove(id))
			errors.push_back(TextOf(Refusal("Cannot cancel a notification that was not scheduled first!")));
	}
	if (errors.size() < ids.size()) cache.Save();
	if (errors.empty()) return {};
	return FailureWith(Join(errors, "\n") + "\n");
}

void NotificationCenter::CancelAllScheduledNotifications() {
	TheDevice().CancelAll();
	std::vector<std::string> ids;
	for (const auto& entry : cache.scheduledNotifications) ids.push_back(entry.key);
	if (!ids.empty()) analytics.BulkNotificationsCanceled(ids);
	cache.Clear();
}

std::vector<Task<Result<std::string>>> NotificationCenter::PreloadRemoteImageURLs(
	const std::vector<std::string>& urls) {
	std::vector<Task<Result<std::string>>> downloads;
	for (const std::string& url : urls)
		downloads.push_back(IsBlank(url) ? EmptyUrl() : imageHandler->DownloadAndCacheImage(url));
	return downloads;
}

std::optional<NotificationData> NotificationCenter::TryGetLastInteractedNotification() const {
	return TheDevice().lastTapped().transform(ToNotificationData);
}

void NotificationCenter::ProcessOpenedNotification() const {
	if (const auto data = TryGetLastInteractedNotification())
		analytics.NotificationOpened(data->id, RecordOf(*data), data->deliveryDate.value_or(data->fireDate), true);
}

void NotificationCenter::ProcessCachedNotifications() {
	for (const std::string& id : cache.GetExpiredNotifications()) {
		const ScheduledNotification record = cache.scheduledNotifications.At(id);
		cache.scheduledNotifications.Remove(id);
		std::int32_t number = 0;
		if (!TryParse(id, number)) continue;
		const LocalNotificationStatus status = TheDevice().StatusOf(number);
		const std::optional<DateTime> deliveryTime = TheDevice().TakeDeliveryTime(number);
		const bool isDelivered = status == LocalNotificationStatus::Delivered;
		if (isDelivered || deliveryTime)
			analytics.NotificationDelivered(id, record, deliveryTime.value_or(record.fireDate), true);
		if (isDelivered != deliveryTime.has_value())
			analytics.NotificationDeliveredAbnormally(id, record, status, deliveryTime);
	}
	cache.Save();
}

void NotificationCenter::OnNotificationReceived(const LocalNotification& notification) {
	const NotificationData data = ToNotificationData(notification);
	if (data.source == NotificationSource::Local) {
		cache.scheduledNotifications.Remove(data.id);
		cache.Save();
		const auto takeDeliveryTime = [&] { return TheDevice().TakeDeliveryTime(notification.id); };
		const DateTime deliveryDate = data.deliveryDate.or_else(takeDeliveryTime).value_or(data.fireDate);
		analytics.NotificationDelivered(data.id, RecordOf(data), deliveryDate, false);
		analytics.NotificationOpened(data.id, RecordOf(data), deliveryDate, false);
	}
	notificationReceived_.Set(data);
}

} // namespace velmora
