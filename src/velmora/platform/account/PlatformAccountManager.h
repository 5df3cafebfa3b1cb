#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/account/LoginController.h"
#include "velmora/platform/core/options/PlatformAccountManagerOptions.h"

#include <atomic>

namespace velmora {

class IFacebookInternal;
class IPlatformDeviceInfo;
class IPlatformIdentificationInternal;
class ITrackingTransparency;
struct RawNetworkResponse;

// Signs the player in to the authentication service: the first start creates an account with the id chosen by the
// device, later starts authenticate with the stored token. Services that need the current account subscribe to its
// events.
//
// On success, the account is saved and becomes the current one, then the caller's callback runs, then the events are
// raised. On failure, the callback also runs before the event, and nothing is changed. Trying again is left to the
// platform's builder.
class PlatformAccountManager : public Owned, public IPlatformAccountManagerInternal {
public:
	// Without a login controller, one with all providers of this device is created.
	PlatformAccountManager(std::shared_ptr<IPlatformNetworkingInternal> networkClient,
		std::shared_ptr<IPlatformIdentificationInternal> identification,
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo, IPlatformTelemetry& telemetry,
		const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IFacebookInternal> facebook,
		std::shared_ptr<ITrackingTransparency> trackingTransparency, std::shared_ptr<IAccountManagerStorage> storage,
		std::shared_ptr<ILoginController> loginController = nullptr,
		const std::optional<PlatformAccountManagerOptions>& options = {});

	IEventBinder<>& onAuthenticated() override { return onAuthenticated_; }
	IEventBinder<PlatformAccountError>& onFailedToAuthenticate() override { return onFailedToAuthenticate_; }
	IEventBinder<std::shared_ptr<IPlayerAccount>>& onCurrentPlayerAccountUpdated() override {
		return onCurrentPlayerAccountUpdated_;
	}
	AuthenticationStatus authenticationStatus() const override { return authenticationStatus_; }
	bool isNewAccount() const override;
	std::shared_ptr<IPlayerAccount> account() const override { return account_; }
	void EnableAnalytics(std::shared_ptr<AccountManagerAnalytics> analytics) override {
		this->analytics = std::move(analytics);
	}

	void CreateOrAuthenticate(Callback<PlatformAuthenticationResult> callback = {}) override;
	void Create(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) override;
	void Authenticate(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) override;
	void SwitchAccount(const std::string& accountId, const std::optional<std::string>& securityToken,
		Callback<PlatformAuthenticationResult> callback = {}) override;

	// Sign-in providers, implemented in ProviderAssociation.cpp
	void LoginWithProvider(ProviderType providerType, Callback<PlayerInfoFromProvider> success,
		Callback<PlatformAccountError> failure) override;
	void AssociateAccountWithProvider(
		ProviderType providerType, Callback<> success, Callback<AccountAssociationError> failure) override;
	void DisassociateAccountFromProvider(
		ProviderType providerType, Callback<> success, Callback<AccountDisassociationError> failure) override;
	void RecoverAccountFromProvider(ProviderType providerType, Callback<std::shared_ptr<IPlatformPlayer>> success,
		Callback<AccountRecoveryError> failure) override;
	void LoadAssociatedProviders(
		Callback<std::vector<ProviderType>> success, Callback<ProviderAssociationLoadError> failure) override;
	bool Logout(ProviderType providerType) override { return loginController->Logout(providerType); }
	bool IsLogged(ProviderType providerType) const override { return loginController->IsLogged(providerType); }
	bool IsAssociated(ProviderType providerType) const override { return loginController->IsAssociated(providerType); }
	bool IsProviderEnabled(ProviderType providerType) const override {
		return loginController->IsEnabled(providerType);
	}
	std::string GetProviderUserId(ProviderType providerType) const override;

private:
	NESTED_ENUM(AccountSwitchSource, Local, AccountRecovery);

	struct Counters {
		explicit Counters(IPlatformTelemetry& telemetry);

		std::shared_ptr<ICounter> accountsCreated;
		std::shared_ptr<ICounter> accountCreationFailures;
		std::shared_ptr<ICounter> accountsAuthenticated;
		std::shared_ptr<ICounter> accountAuthenticationFailures;
		std::shared_ptr<ICounter> accountsSwitched;
		std::shared_ptr<ICounter> accountSwitchFailures;
		std::shared_ptr<ICounter> associations;
		std::shared_ptr<ICounter> associationsFailures;
		std::shared_ptr<ICounter> recovery;
		std::shared_ptr<ICounter> recoveryFailures;
	};

	void Create(const std::string& accountId, Callback<PlayerAccount> success, Callback<PlatformAccountError> failure);
	void Authenticate(PlayerAccount account, Callback<PlayerAccount> success, Callback<PlatformAccountError> failure);
	void Fetch(const std::string& accountId, const std::string& securityToken, Callback<PlayerAccount> success,
		Callback<PlatformAccountError> failure);
	void RefuseWithoutToken(Callback<PlatformAccountError> failure);
	void Succeed(const PlayerAccount& account, const Callback<PlayerAccount>& success);
	void Fail(const PlatformAccountError& error, const Callback<PlatformAccountError>& failure);
	void AnswerWaiting(const PlatformAuthenticationResult& result);
	// Changes the account when no request is in flight whose response would lead back to the present one.
	void AfterSignIn(std::function<void()> change);
	PlatformAuthenticationResult SignedIn() const;

	std::optional<PlayerAccount> LoadCurrentAccount() const;
	void UpdateCurrentAccount(const PlayerAccount& account);
	void SwitchAccountInternal(const PlayerAccount& account, const std::vector<ProviderUserInfo>& associatedProviders,
		AccountSwitchSource source);
	PlayerAccountData BuildAccountData() const;

	void LookUpLinkedAccount(const PlayerAccount& current, ProviderType providerType, Callback<> success,
		Callback<AccountAssociationError> failure);
	void CompareLinkedAccount(const PlayerAccount& current, ProviderType providerType, const LinkedAccount& linked,
		const Callback<>& success, const Callback<AccountAssociationError>& failure);
	void LinkCurrentAccount(const PlayerAccount& current, ProviderType providerType, Callback<> success,
		Callback<AccountAssociationError> failure);
	void FailToAssociate(ProviderType providerType, std::int32_t code, const AccountAssociationError& error,
		const Callback<AccountAssociationError>& failure);
	void SwitchToLinkedAccount(const PlayerAccount& previous, ProviderType providerType, const LinkedAccount& linked,
		const Callback<std::shared_ptr<IPlatformPlayer>>& success);
	void ReportRecovery(const std::string& previousId, const std::string& linkedId, ProviderType providerType);
	void FailToRecover(ProviderType providerType, std::int32_t code, const AccountRecoveryError& error,
		const Callback<AccountRecoveryError>& failure);

	void AutoAssociateGooglePlayGames();
	void AssociateAfterAutoLogin();
	void CompleteAutoAssociation(const Result<>& result) const;

	const std::shared_ptr<IPlatformNetworkingInternal> networkClient;
	const std::shared_ptr<IPlatformIdentificationInternal> identification;
	const std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IAccountManagerStorage> storage;
	const Counters counters;
	const std::optional<GooglePlayGamesOptions> googlePlayGamesOptions;
	std::shared_ptr<ILoginController> loginController;
	std::shared_ptr<AccountManagerAnalytics> analytics;
	std::atomic<AuthenticationStatus> authenticationStatus_{}; // also read by workers
	int attempts = 0; // requests in flight that sign in, also to another account
	std::vector<Callback<PlatformAuthenticationResult>> waiting;
	std::shared_ptr<IPlayerAccount> account_;
	std::string createdAccountId;
	BindableEvent<> onAuthenticated_;
	BindableEvent<PlatformAccountError> onFailedToAuthenticate_{true};
	BindableEvent<std::shared_ptr<IPlayerAccount>> onCurrentPlayerAccountUpdated_{true};
	Disposables disposables;
	Token autoAssociation;
};

} // namespace velmora
