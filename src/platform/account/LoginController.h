#pragma once

#include "base/Owned.h"
#include "platform/account/AccountErrors.h"
#include "platform/account/AccountManagerStorage.h"
#include "platform/account/AuthenticationRecords.h"
#include "platform/account/ILoginProvider.h"

namespace Velmora {

class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworkingInternal;

// A user of a sign-in service who is linked to an account.
struct ProviderUserInfo {
	ProviderType providerType{};
	std::string userId;
	bool operator==(const ProviderUserInfo&) const = default;
};

// The account to which a sign-in service's user is linked, with all that are linked to it.
struct LinkedAccount {
	PlayerAccount account;
	std::vector<ProviderUserInfo> providers;
};

ENUM(LoginControllerError, NotAvailable, NotLoggedIn, FailedToLogin, ProviderNotFound);
PlatformAccountError ToAccountError(
	LoginControllerError error, ProviderType providerType, const std::string& additionalMessage = {});

// The way from accounts to sign-in services: the table of providers, and the authentication service's routes that link
// their users to accounts. Each operation answers through one of its callbacks. The current account stays as it is.
class ILoginController {
public:
	using Providers = OrderedMap<ProviderType, std::shared_ptr<ILoginProvider>>;
	using Failure = Callback<PlatformAccountError>;

	virtual ~ILoginController() = default;
	virtual Providers& providers() = 0;
	virtual void Login(ProviderType providerType, Callback<PlayerInfoFromProvider> success, Failure failure) = 0;
	virtual bool Logout(ProviderType providerType) = 0;
	virtual bool IsLogged(ProviderType providerType) const = 0;
	virtual bool IsAssociated(ProviderType providerType) const = 0;
	virtual bool IsEnabled(ProviderType providerType) const = 0;
	// Fails with 404 when the signed-in user is linked to none.
	virtual void GetAccount(ProviderType providerType, Callback<LinkedAccount> success, Failure failure) = 0;
	virtual void AssociateAccount(const std::string& accountId, ProviderType providerType,
		Callback<std::vector<ProviderType>> success, Failure failure) = 0;
	virtual void DisassociateAccount(
		const std::string& accountId, ProviderType providerType, Callback<> success, Failure failure) = 0;
	virtual void LoadAssociatedProviders(const std::string& accountId, bool shouldUpdateProvidersState,
		Callback<std::vector<ProviderType>> success, Failure failure) = 0;
	// Signs out of every provider whose user does not belong to the account with these.
	virtual void UpdateProvidersState(const std::vector<ProviderUserInfo>& associatedProviders) = 0;
	virtual void UpdateProviderStorage(const ProviderStorage& storage) = 0;
};

class LoginController : public Owned, public ILoginController {
public:
	LoginController(std::shared_ptr<IPlatformNetworkingInternal> networkClient,
		std::shared_ptr<IPlatformIdentification> identification, const std::shared_ptr<IPlatformLogger>& logger);

	Providers& providers() override { return providers_; }
	void Login(ProviderType providerType, Callback<PlayerInfoFromProvider> success, Failure failure) override;
	bool Logout(ProviderType providerType) override;
	bool IsLogged(ProviderType providerType) const override;
	bool IsAssociated(ProviderType providerType) const override;
	bool IsEnabled(ProviderType providerType) const override;
	bool IsWaitingLoginResponse(ProviderType providerType) const;
	void GetAccount(ProviderType providerType, Callback<LinkedAccount> success, Failure failure) override;
	void AssociateAccount(const std::string& accountId, ProviderType providerType,
		Callback<std::vector<ProviderType>> success, Failure failure) override;
	void DisassociateAccount(
		const std::string& accountId, ProviderType providerType, Callback<> success, Failure failure) override;
	void LoadAssociatedProviders(const std::string& accountId, bool shouldUpdateProvidersState,
		Callback<std::vector<ProviderType>> success, Failure failure) override;
	void UpdateProvidersState(const std::vector<ProviderUserInfo>& associatedProviders) override;
	void UpdateProviderStorage(const ProviderStorage& storage) override;

private:
	using Credential = OrderedMap<std::string, std::string>;

	ILoginProvider* Find(ProviderType providerType) const;
	// Null, and the failure told, unless the provider exists and works here.
	ILoginProvider* FindEnabled(ProviderType providerType, const Failure& failure) const;
	// Absent, and the failure told, unless somebody is signed in. An account to link the user to is added.
	std::optional<Credential> CredentialOf(
		ProviderType providerType, const Failure& failure, const std::string& accountId = {}) const;
	std::vector<ProviderType> ParseProviderTypeStrings(const std::vector<Provider>& records) const;
	std::vector<ProviderUserInfo> ParseProviders(const std::vector<Provider>& records) const;
	void Associate(ProviderType providerType, ILoginProvider& provider, const std::string& userId);
	void Disassociate(ProviderType providerType, ILoginProvider& provider);

	const std::shared_ptr<IPlatformNetworkingInternal> networkClient;
	const std::shared_ptr<IPlatformIdentification> identification;
	const std::shared_ptr<IPlatformLogger> logger;
	Providers providers_;
};

} // namespace Velmora
