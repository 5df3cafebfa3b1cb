#pragma once

#include "game/account/IAccountRecovery.h"
#include "game/requests/BaseService.h"
#include "game/settings/ISettingsClient.h"
#include "platform/notifications/INotificationCenter.h"

#include <functional>

// What a screen does when linking an account has come to its end. Each may be left out.
struct AccountConnectionCallbacks {
	std::function<void()> onError;
	std::function<void()> onAccountAlreadyLinked;
	std::function<void()> onNoConnection;
	std::function<void()> onSuccess; // another account was taken over; the game restarts
	std::function<void()> onAccountLinked;
	std::function<void()> onFinally; // in any case, last
};

// What the settings offer: sound, music, notifications, the accounts that the progress is tied to, and the end of it
// all.
class SettingsService : public BaseService {
public:
	using ProviderType = IAccountRecovery::ProviderType;

	SettingsService(ServiceContext& context, ISettingsClient& settingsClient,
		std::shared_ptr<IAccountRecovery> accountRecovery,
		std::shared_ptr<Velmora::INotificationCenter> notificationCenter)
		: BaseService("SettingsService", context),
		  settingsClient(settingsClient),
		  accountRecovery(std::move(accountRecovery)),
		  notificationCenter(std::move(notificationCenter)) {}

	std::vector<ProviderType> GetProviders();
	bool IsConnectedToProvider(ProviderType providerType) const {
		return accountRecovery->IsConnectedToProvider(providerType);
	}
	void ConnectToProvider(ProviderType providerType, AccountConnectionCallbacks callbacks);
	void DisconnectAllProviders(std::function<void()> onNoConnection, std::function<void()> onFinally);

	// Asks the system for permission when it is needed. Without it, onError is called and notifications stay off.
	void SetNotificationsState(bool state, std::function<void()> onError, std::function<void(bool granted)> onSuccess);
	Velmora::AuthorizationStatus GetNotificationAuthorizationStatus() const {
		return notificationCenter->authorizationStatus();
	}
	// Absent until the save is ready.
	std::optional<NotificationPreference> GetNotificationsPreference() const {
		return settingsClient.GetNotificationsPreference();
	}

	bool GetSoundEnabled() const { return settingsClient.GetSoundEnabled(); }
	bool GetMusicEnabled() const { return settingsClient.GetMusicEnabled(); }
	void SetSoundEnabled(bool enabled, const std::function<void()>& onSuccess = {});
	void SetMusicEnabled(bool enabled, const std::function<void()>& onSuccess = {});

	// Everything that the player has, here and in the cloud. The game then restarts. Throws when it cannot be done.
	Task<> DeleteAccount();

private:
	Task<> ConnectToProviderAsync(
		ProviderType providerType, AccountConnectionCallbacks callbacks, CancellationToken cancellation);
	void HandleConnection(AccountConnectionResult result, const AccountConnectionCallbacks& callbacks);
	Task<> DisconnectAllProvidersAsync(
		std::function<void()> onNoConnection, std::function<void()> onFinally, CancellationToken cancellation);
	Task<> SetNotificationsStateAsync(bool state, std::function<void()> onError,
		std::function<void(bool granted)> onSuccess, CancellationToken cancellation);
	Task<> DeleteEverything(CancellationToken cancellation);

	ISettingsClient& settingsClient;
	const std::shared_ptr<IAccountRecovery> accountRecovery;
	const std::shared_ptr<Velmora::INotificationCenter> notificationCenter;
	bool hasConnectedToProvider = false;
};
