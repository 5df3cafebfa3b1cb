#pragma once

#include "game/account/IAccountRecovery.h"
#include "game/requests/BaseService.h"
#include "game/settings/ISettingsClient.h"
#include "velmora/platform/notifications/INotificationCenter.h"

#include <functional>

namespace critters {

// The callbacks of a request to link an account. Each is optional.
struct AccountConnectionCallbacks {
	std::function<void()> onError;
	std::function<void()> onAccountAlreadyLinked;
	std::function<void()> onNoConnection;
	std::function<void()> onSuccess; // another account was loaded, and the game restarts
	std::function<void()> onAccountLinked;
	std::function<void()> onFinally; // called last, whatever the outcome
};

// Runs the settings: sound, music, notifications, the accounts that the progress is linked to, and deleting the
// account.
class SettingsService : public BaseService {
public:
	using ProviderType = IAccountRecovery::ProviderType;

	SettingsService(ServiceContext& context, ISettingsClient& settingsClient,
		std::shared_ptr<IAccountRecovery> accountRecovery, std::shared_ptr<INotificationCenter> notificationCenter)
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

	// Asks the operating system for permission if needed. When it is denied, onError is called and notifications stay
	// off.
	void SetNotificationsState(bool state, std::function<void()> onError, std::function<void(bool granted)> onSuccess);
	AuthorizationStatus GetNotificationAuthorizationStatus() const { return notificationCenter->authorizationStatus(); }
	// Empty until the save is loaded.
	std::optional<NotificationPreference> GetNotificationsPreference() const {
		return settingsClient.GetNotificationsPreference();
	}

	bool GetSoundEnabled() const { return settingsClient.GetSoundEnabled(); }
	bool GetMusicEnabled() const { return settingsClient.GetMusicEnabled(); }
	void SetSoundEnabled(bool enabled, const std::function<void()>& onSuccess = {});
	void SetMusicEnabled(bool enabled, const std::function<void()>& onSuccess = {});

	// Deletes everything the player has, on this device and in the cloud. The game then restarts. Throws on failure.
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
	const std::shared_ptr<INotificationCenter> notificationCenter;
	bool hasConnectedToProvider = false;
};

} // namespace critters
