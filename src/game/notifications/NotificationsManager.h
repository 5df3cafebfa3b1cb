/*
 * Gives other code the permission status through INotificationsManager and otherwise works by
 * itself. Start launches Initialize without waiting for it, and app state events drive the rest
 * until Dispose.
 */
#pragma once

#include "game/notifications/IFreeOffers.h"
#include "game/notifications/INotificationsManager.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Declared with its underlying type, which is enough for the parameter of OnAppStateChanged.
enum class ApplicationState : std::int32_t;
class IPlayerCacheReader;
class IRemoteConfig;
class SettingsService;

// Schedules notifications when the player leaves the game: one after four hours, and one for the next free taming
// charm. They are cancelled when the player returns.
class NotificationsManager : public Owned, public INotificationsManager, public IStartHook, public IDisposable {
public:
	// The configuration, the player cache and the settings are held by reference and must outlive
	// this object. The notification center and the offers are shared.
	NotificationsManager(IRemoteConfig& remoteConfig, std::shared_ptr<INotificationCenter> notificationCenter,
		IPlayerCacheReader& playerCache, std::vector<std::shared_ptr<IFreeOffers>> freeOffers,
		SettingsService& settingsService)
		: remoteConfig(remoteConfig),
		  notificationCenter(std::move(notificationCenter)),
		  playerCache(playerCache),
		  freeOffers(std::move(freeOffers)),
		  settingsService(settingsService) {}

	void Start() override { Initialize().Forget(); }
	void Dispose() override;

	AuthorizationStatus GetAuthorizationStatus() const override { return notificationCenter->authorizationStatus(); }
	// Goes straight to the notification center. Unlike the request at the start, it neither looks
	// at the stored denial nor updates it.
	void RequestAuthorization() override { notificationCenter->RequestAuthorization(); }

private:
	Task<> Initialize();
	Task<> RequestAuthorizationIfNeeded();
	void OnAppStateChanged(ApplicationState state);
	void ScheduleNotifications();
	bool MaySchedule() const;
	std::optional<DateTime> NextFreeOffer() const;

	IRemoteConfig& remoteConfig;
	const std::shared_ptr<INotificationCenter> notificationCenter;
	IPlayerCacheReader& playerCache;
	const std::vector<std::shared_ptr<IFreeOffers>> freeOffers;
	SettingsService& settingsService;
	// Its token is passed to the permission request, so Dispose can end the wait.
	CancellationSource disposeSource;
	Disposables disposables;
};

} // namespace critters
