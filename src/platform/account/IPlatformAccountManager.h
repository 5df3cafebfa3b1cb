#pragma once

#include "base/events/BindableEvent.h"
#include "platform/account/AccountErrors.h"
#include "platform/account/ProviderType.h"
#include "platform/core/Callback.h"

#include <optional>
#include <vector>

namespace Velmora {

class AccountManagerAnalytics;
class IPlatformPlayer;
class IPlayerAccount;
class PlayerAccount;
struct PlayerInfoFromProvider;

ENUM(AuthenticationStatus, Unauthenticated, Authenticating, Authenticated);

// Who is signed in now, or why nobody is: one of the two is present.
struct PlatformAuthenticationResult {
	std::shared_ptr<IPlatformPlayer> player;
	std::optional<PlatformAccountError> error;
};

// The player's account with the authentication service and the sign-in services linked to it. Operations return at
// once; results come on the main thread. Callbacks may be left out.
class IPlatformAccountManager {
public:
	virtual ~IPlatformAccountManager() = default;

	virtual void CreateOrAuthenticate(Callback<PlatformAuthenticationResult> callback = {}) = 0;
	virtual void LoginWithProvider(ProviderType providerType, Callback<PlayerInfoFromProvider> success,
		Callback<PlatformAccountError> failure) = 0;
	virtual void AssociateAccountWithProvider(
		ProviderType providerType, Callback<> success, Callback<AccountAssociationError> failure) = 0;
	virtual void DisassociateAccountFromProvider(
		ProviderType providerType, Callback<> success, Callback<AccountDisassociationError> failure) = 0;
	virtual void RecoverAccountFromProvider(ProviderType providerType,
		Callback<std::shared_ptr<IPlatformPlayer>> success, Callback<AccountRecoveryError> failure) = 0;
	virtual void LoadAssociatedProviders(
		Callback<std::vector<ProviderType>> success, Callback<ProviderAssociationLoadError> failure) = 0;
	virtual bool Logout(ProviderType providerType) = 0;
	// The former spelling.
	bool LogOut(ProviderType providerType) { return Logout(providerType); }
	virtual bool IsLogged(ProviderType providerType) const = 0;
	virtual bool IsAssociated(ProviderType providerType) const = 0;
	virtual bool IsProviderEnabled(ProviderType providerType) const = 0;
	virtual std::string GetProviderUserId(ProviderType providerType) const = 0;
};

// The same for the platform's own services. Each attempt to authenticate raises exactly one of the first two events.
class IPlatformAccountManagerInternal : public IPlatformAccountManager {
public:
	virtual IEventBinder<>& onAuthenticated() = 0;
	virtual IEventBinder<PlatformAccountError>& onFailedToAuthenticate() = 0;
	// Raised before the others, whenever an account becomes the current one.
	virtual IEventBinder<std::shared_ptr<IPlayerAccount>>& onCurrentPlayerAccountUpdated() = 0;

	virtual AuthenticationStatus authenticationStatus() const = 0;
	virtual std::shared_ptr<IPlayerAccount> account() const = 0; // empty until the first success
	// Makes an account at the service under the player's present id.
	virtual void Create(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) = 0;
	// Proves the account that is stored on the device.
	virtual void Authenticate(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) = 0;
	// An account of another device needs its token. One that is unknown here is created when there is none.
	virtual void SwitchAccount(const std::string& accountId, const std::optional<std::string>& securityToken,
		Callback<PlatformAuthenticationResult> callback = {}) = 0;
	virtual void EnableAnalytics(std::shared_ptr<AccountManagerAnalytics> analytics) = 0;
};

} // namespace Velmora
