/*
 * Carries out the player's requests on the settings screen's subjects: sound, music,
 * notifications, linked accounts and account deletion. The public account and notification methods
 * start a task under the service's dispose token and return at once, so their outcome arrives
 * through callbacks. DeleteAccount() instead returns its task and reports failure by throwing.
 * Recovering an account, disconnecting and deleting all end in RestartForAccount().
 */
#include "game/settings/SettingsService.h"

#include "game/account/NetworkConnection.h"
#include "game/analytics/AnalyticsPersistentData.h"
#include "game/events/AccountEvents.h"
#include "game/events/SoundEvents.h"
#include "game/logging/AppLogger.h"
#include "game/notifications/NotificationAuthorization.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/Defines.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

namespace {

constexpr const char* NoNetwork = "Network not connected";

// Lets callers leave out callbacks: calling an empty std::function would throw.
void Call(const auto& callback, auto... values) {
	if (callback) callback(values...);
}

} // namespace

std::vector<SettingsService::ProviderType> SettingsService::GetProviders() {
	const auto providers = accountRecovery->GetProviders();
	// Remembered for DeleteEverything(), which disconnects only if this is true.
	hasConnectedToProvider = !providers.empty();
	return providers;
}

void SettingsService::ConnectToProvider(ProviderType providerType, AccountConnectionCallbacks callbacks) {
	// Nobody awaits the task, so the coroutine handles errors of the request itself.
	ConnectToProviderAsync(providerType, std::move(callbacks), disposeToken()).Forget();
}

Task<> SettingsService::ConnectToProviderAsync(
	ProviderType providerType, AccountConnectionCallbacks callbacks, CancellationToken cancellation) {
	if (!NetworkConnection::isConnected()) {
		Call(callbacks.onNoConnection);
		// This early exit skips the block below, so onFinally has to be called here too. No
		// connection event is triggered, as nothing was tried.
		Call(callbacks.onFinally);
		co_return;
	}
	try {
		// The present progress is written before the request, which may end with another account
		// being loaded.
		settingsClient.ForceSave();
		HandleConnection(co_await accountRecovery->ConnectToProvider(providerType, cancellation), callbacks);
	} catch (const Cancelled&) {
		// Cancelling counts as an error for the caller but is not logged.
		Call(callbacks.onError);
	} catch (const std::exception&) {
		Call(callbacks.onError);
		AppLogger::Exception(std::current_exception());
	}
	// Reached after success, refusal and handled errors alike, so listeners must check the actual
	// state themselves.
	AccountEvents::TriggerAccountConnectionChanged();
	Call(callbacks.onFinally);
}

void SettingsService::HandleConnection(AccountConnectionResult result, const AccountConnectionCallbacks& callbacks) {
	switch (result) {
	case AccountConnectionResult::AccountLinked: Call(callbacks.onAccountLinked); return;
	case AccountConnectionResult::AccountAlreadyLinked:
		Call(callbacks.onAccountAlreadyLinked);
		// Logged, not thrown, so the caller gets onAccountAlreadyLinked without onError as well.
		AppLogger::Exception(Exception("Account already linked"));
		return;
	case AccountConnectionResult::AccountRecovered:
		AnalyticsPersistentData::SetRecoveredAccount();
		LocalPersistenceDevice::SetHasLeftGuestGame(true);
		// The former account may have been in the tournament. If the recovered one is, the next start notices it.
		Preferences::Current().Delete(Defines::CalibrationOverridePreference);
		// Called before the restart is requested, while the caller can still react.
		Call(callbacks.onSuccess);
		RestartForAccount();
		return;
	default: Call(callbacks.onError); AppLogger::Exception(Exception("Failed to connect/recover account"));
	}
}

void SettingsService::DisconnectAllProviders(std::function<void()> onNoConnection, std::function<void()> onFinally) {
	DisconnectAllProvidersAsync(std::move(onNoConnection), std::move(onFinally), disposeToken()).Forget();
}

Task<> SettingsService::DisconnectAllProvidersAsync(
	std::function<void()> onNoConnection, std::function<void()> onFinally, CancellationToken cancellation) {
	if (!NetworkConnection::isConnected()) {
		Call(onNoConnection);
		Call(onFinally);
		co_return;
	}
	try {
		co_await accountRecovery->DisconnectAllProviders(cancellation);
		// Reached only if the disconnection succeeded. After a cancellation or an error the game
		// goes on, and the caller gets just onFinally.
		RestartForAccount();
	} catch (const Cancelled&) {
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
	Call(onFinally);
}

void SettingsService::SetNotificationsState(
	bool state, std::function<void()> onError, std::function<void(bool granted)> onSuccess) {
	SetNotificationsStateAsync(state, std::move(onError), std::move(onSuccess), disposeToken()).Forget();
}

Task<> SettingsService::SetNotificationsStateAsync(bool state, std::function<void()> onError,
	std::function<void(bool granted)> onSuccess, CancellationToken cancellation) {
	constexpr auto Authorized = AuthorizationStatus::Authorized;
	// Turning notifications off, or on when permission exists, asks nothing.
	if (state && GetNotificationAuthorizationStatus() != Authorized) {
		co_await AskForNotifications(notificationCenter, cancellation);
	}
	// The status is read again because the request above may have changed it. For example, state
	// true with permission refused gives false: Denied is stored and onError is called. State
	// false also stores Denied, but calls onSuccess(false).
	const bool granted = state && GetNotificationAuthorizationStatus() == Authorized;
	settingsClient.SetNotificationsPreference(
		granted ? NotificationPreference::Authorized : NotificationPreference::Denied);
	if (state && !granted)
		Call(onError);
	else
		Call(onSuccess, granted);
}

void SettingsService::SetSoundEnabled(bool enabled, const std::function<void()>& onSuccess) {
	settingsClient.SetSoundEnabled(enabled);
	// Triggered after the client holds the new value, so that listeners who read the setting get
	// it.
	AudioSettingsChangedEvent::Trigger();
	Call(onSuccess);
}

void SettingsService::SetMusicEnabled(bool enabled, const std::function<void()>& onSuccess) {
	settingsClient.SetMusicEnabled(enabled);
	AudioSettingsChangedEvent::Trigger();
	Call(onSuccess);
}

Task<> SettingsService::DeleteAccount() {
	if (!NetworkConnection::isConnected()) throw Exception(NoNetwork);
	try {
		co_await DeleteEverything(disposeToken());
	} catch (const Cancelled&) {
		// A cancelled deletion gives the caller the same message as a missing connection.
		throw Exception(NoNetwork);
	} catch (const std::exception&) {
		// Carries the original exception along, so the cause is not lost behind the general
		// message.
		throw Exception("Unknown account deletion error", std::current_exception());
	}
}

Task<> SettingsService::DeleteEverything(CancellationToken cancellation) {
	// Comes before the save is deleted: if disconnecting fails, the exception leaves the save
	// intact.
	if (hasConnectedToProvider) co_await accountRecovery->DisconnectAllProviders(cancellation);
	co_await settingsClient.DeleteSave();
	// Needed because the services still run after their save is gone.
	RestartForAccount();
}

} // namespace critters
