/*
 * Keeps the scheduled reminders in step with whether the player is in the game. Initialize listens
 * for app state changes, asks for permission if needed and clears old reminders. After that, a
 * pause runs ScheduleNotifications and a return to focus cancels what it scheduled. The list is
 * built anew at each pause from MaySchedule and NextFreeOffer, so this class keeps no record of
 * what is scheduled.
 */
#include "game/notifications/NotificationsManager.h"

#include "game/data/IRemoteConfig.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/logging/AppLogger.h"
#include "game/notifications/NotificationAuthorization.h"
#include "game/notifications/Reminders.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/settings/SettingsService.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/localization/Localizer.h"
#include "velmora/platform/notifications/NotificationBuilder.h"

namespace critters {

namespace {

using Notifications = std::vector<std::shared_ptr<Notification>>;

constexpr double AfkDelay = 4; // hours
// No notifications before this stage, since the player is still in the tutorials.
constexpr AreaIndex FirstNotifiedStage{0, 0, 5};

// Appends to the list only if the build succeeds. A failure is logged, and the other reminders can
// still be scheduled.
void BuildNotification(const Reminder& reminder, DateTime time, Notifications& notifications) {
	NotificationBuilder::Create(Localizer::Localize(reminder.title), Localizer::Localize(reminder.message))
		.WithDateTimeTrigger(time)
		.WithCustomChannel(reminder.channel)
		.Build()
		.Match(
			[&](const auto& notification) {
				AppLogger::Debug(Format("Notification built: {0} for {1}", notification->title, notification->fireTime),
					"BuildNotification");
				notifications.push_back(notification);
			},
			[](const std::exception_ptr& failure) { AppLogger::Exception(failure); });
}

} // namespace

Task<> NotificationsManager::Initialize() {
	// Bound before the permission request, which can wait up to a minute for an answer. A pause in
	// that time must still be handled.
	disposables.Add(AppStateChangedEvent::Bind(this, &NotificationsManager::OnAppStateChanged));
	co_await RequestAuthorizationIfNeeded();
	notificationCenter->CancelAllScheduledNotifications();
}

void NotificationsManager::Dispose() {
	// Ends a permission request that is still waiting for its answer.
	disposeSource.Cancel();
	disposables.Dispose();
}

// A denial is stored on the device, and while it is set no further request is made here. If the
// player gives no answer and the status is not Denied, nothing is stored, so the next start can
// ask again.
Task<> NotificationsManager::RequestAuthorizationIfNeeded() {
	constexpr const char* caller = "RequestAuthorizationIfNeeded";
	if (notificationCenter->authorizationStatus() == AuthorizationStatus::Authorized) {
		co_return AppLogger::Debug("Notifications authorized", caller);
	}
	if (LocalPersistenceDevice::notificationsDenied()) {
		co_return AppLogger::Debug("Notifications currently denied", caller);
	}
	AppLogger::Debug("Requesting notification authorization", caller);
	// A failed request is only logged, so that Initialize still goes on to clear the old
	// reminders.
	try {
		co_await AskForNotifications(notificationCenter, disposeSource.token());
	} catch (const std::exception& error) {
		AppLogger::Warn(std::string("Request authorization failed: ") + error.what(), caller);
	}
	if (notificationCenter->authorizationStatus() == AuthorizationStatus::Denied) {
		AppLogger::Debug("Notifications not authorized, setting last denied date", caller);
		LocalPersistenceDevice::SetNotificationsDenied(true);
	}
}

void NotificationsManager::OnAppStateChanged(ApplicationState state) {
	if (state == ApplicationState::Focused) notificationCenter->CancelAllScheduledNotifications();
	if (state == ApplicationState::Paused) {
		AppLogger::BreadCrumb("Scheduling notification on quit");
		ScheduleNotifications();
	}
}

void NotificationsManager::ScheduleNotifications() {
	// Comes before the checks, so nothing stays scheduled after the player has turned
	// notifications off. It also prevents duplicates when the game is paused twice in a row.
	notificationCenter->CancelAllScheduledNotifications();
	if (!MaySchedule()) return;
	Notifications notifications;
	BuildNotification(Reminders::AfkFarmCompleteNotification, DateTime::Now().AddHours(AfkDelay), notifications);
	if (const auto offer = NextFreeOffer()) {
		// Offers report their time in UTC, while the trigger takes local time. At UTC+2, an offer
		// at 10:00 UTC is announced at 12:00.
		BuildNotification(Reminders::CharmAvailableNotification, offer->ToLocal(), notifications);
	}
	notificationCenter->ScheduleLocalNotifications(notifications)
		.Match(
			[](const std::vector<std::string>& ids) {
				for (const auto& id : ids) {
					AppLogger::Debug("Notification " + id + " scheduled!", "ScheduleNotifications");
				}
			},
			[](const std::exception_ptr& failure) { AppLogger::Exception(failure); });
}

// Logs under the name of its caller, ScheduleNotifications. The first check that fails decides
// which reason is logged.
bool NotificationsManager::MaySchedule() const {
	constexpr const char* caller = "ScheduleNotifications";
	if (notificationCenter->authorizationStatus() != AuthorizationStatus::Authorized) {
		AppLogger::Warn("Notification authorization not granted yet", caller);
		return false;
	}
	const auto preference = settingsService.GetNotificationsPreference();
	// An empty preference means that the settings are not loaded yet, which is different from a
	// player who has not decided.
	if (!preference) {
		AppLogger::Debug("Wont schedule notifications, settings service not ready", caller);
		return false;
	}
	// If the player has not decided in the settings, the system's permission applies.
	if (*preference == NotificationPreference::Denied) {
		AppLogger::Debug(Format("Wont schedule notifications, user preference is {0}", *preference), caller);
		return false;
	}
	// Reaching the stage is enough: {0, 0, 4} is refused, {0, 0, 5} passes.
	if (playerCache.highestAchievedStage() < FirstNotifiedStage) {
		AppLogger::Debug("Wont schedule notifications, FTUE not complete", caller);
		return false;
	}
	return true;
}

// Returns the earliest time among the offers, or nothing if the flag is off or no offer has a
// time. Offers at 18:00, none and 15:00 give 15:00.
std::optional<DateTime> NotificationsManager::NextFreeOffer() const {
	std::optional<DateTime> next;
	if (!remoteConfig.featureFlags().charmNotificationEnabled) return next;
	for (const auto& offers : freeOffers) {
		const auto time = offers->GetNextAvailableFreeProduct();
		if (time && (!next || *time < *next)) next = time;
	}
	return next;
}

} // namespace critters
