#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/account/AccountErrors.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/core/Callback.h"

#include <optional>
#include <vector>

namespace velmora {

class AccountManagerAnalytics;
class IPlatformPlayer;
class IPlayerAccount;
class PlayerAccount;
struct PlayerInfoFromProvider;

ENUM(AuthenticationStatus, Unauthenticated, Authenticating, Authenticated);

// The outcome of an authentication: either the player or an error is set.
struct PlatformAuthenticationResult {
	std::shared_ptr<IPlatformPlayer> player;
	std::optional<PlatformAccountError> error;
	bool isNewAccount = false; // created since the start, so the services hold nothing of it yet
};

// Signs the player in, and links the account to sign-in providers so that it can be recovered on another device. All
// operations are asynchronous: their callbacks, which are optional, run on the main thread.
class IPlatformAccountManager {
public:
	virtual ~IPlatformAccountManager() = default;

	// Signs the player in, unless that has happened. The platform's builder calls it, and again after a failure; a call
	// while it is under way gets that outcome.
	virtual void CreateOrAuthenticate(Callback<PlatformAuthenticationResult> callback = {}) = 0;
	virtual void LoginWithProvider(ProviderType providerType, Callback<PlayerInfoFromProvider> success,
		Callback<PlatformAccountError> failure) = 0;
	virtual void AssociateAccountWithProvider(
		ProviderType providerType, Callback<> success, Callback<AccountAssociationError> failure) = 0;
	virtual void DisassociateAccountFromProvider(
		ProviderType providerType, Callback<> success, Callback<AccountDisassociationError> failure) = 0;
	// Makes the account that is linked to the provider's user the current one. Then dispose the platform and build it
	// again, since its services keep what they hold of the former account.
	virtual void RecoverAccountFromProvider(ProviderType providerType,
		Callback<std::shared_ptr<IPlatformPlayer>> success, Callback<AccountRecoveryError> failure) = 0;
	virtual void LoadAssociatedProviders(
		Callback<std::vector<ProviderType>> success, Callback<ProviderAssociationLoadError> failure) = 0;
	virtual bool Logout(ProviderType providerType) = 0;
	// Deprecated spelling of Logout.
	bool LogOut(ProviderType providerType) { return Logout(providerType); }
	virtual bool IsLogged(ProviderType providerType) const = 0;
	virtual bool IsAssociated(ProviderType providerType) const = 0;
	virtual bool IsProviderEnabled(ProviderType providerType) const = 0;
	virtual std::string GetProviderUserId(ProviderType providerType) const = 0;
};

// The account manager for the platform's own services. Every attempt to authenticate raises either onAuthenticated or
// onFailedToAuthenticate.
class IPlatformAccountManagerInternal : public IPlatformAccountManager {
public:
	virtual IEventBinder<>& onAuthenticated() = 0;
	virtual IEventBinder<PlatformAccountError>& onFailedToAuthenticate() = 0;
	// Raised when an account becomes the current one, before onAuthenticated.
	virtual IEventBinder<std::shared_ptr<IPlayerAccount>>& onCurrentPlayerAccountUpdated() = 0;

	virtual AuthenticationStatus authenticationStatus() const = 0;
	// Whether the current account was created since the start.
	virtual bool isNewAccount() const = 0;
	virtual std::shared_ptr<IPlayerAccount> account() const = 0; // null until the first authentication succeeds
	// Creates an account on the service, with the player's current id.
	virtual void Create(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) = 0;
	// Authenticates with the account that is stored on this device.
	virtual void Authenticate(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) = 0;
	// Makes another account the current one. An account from another device needs its security token. Without a token,
	// the stored account is used, or a new one is created under this id.
	virtual void SwitchAccount(const std::string& accountId, const std::optional<std::string>& securityToken,
		Callback<PlatformAuthenticationResult> callback = {}) = 0;
	virtual void EnableAnalytics(std::shared_ptr<AccountManagerAnalytics> analytics) = 0;
};

} // namespace velmora
