#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/account/AccountErrors.h"
#include "velmora/platform/account/AccountManagerStorage.h"
#include "velmora/platform/account/AuthenticationRecords.h"
#include "velmora/platform/account/ILoginProvider.h"

namespace velmora {

class IPlatformIdentification;
class IPlatformLogger;
class IPlatformNetworkingInternal;

// A provider's user who is linked to an account.
struct ProviderUserInfo {
	ProviderType providerType{};
	std::string userId;
	bool operator==(const ProviderUserInfo&) const = default;
};

// An account with all provider users who are linked to it.
struct LinkedAccount {
	PlayerAccount account;
	std::vector<ProviderUserInfo> providers;
};

ENUM(LoginControllerError, NotAvailable, NotLoggedIn, FailedToLogin, ProviderNotFound);
PlatformAccountError ToAccountError(
	LoginControllerError error, ProviderType providerType, const std::string& additionalMessage = {});

// Manages the sign-in providers and links their users to accounts through the authentication service. Each operation
// calls exactly one of its callbacks. It never changes the current account.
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
	// Finds the account that the provider's signed-in user is linked to. Fails with code 404 when there is none.
	virtual void GetAccount(ProviderType providerType, Callback<LinkedAccount> success, Failure failure) = 0;
	virtual void AssociateAccount(const std::string& accountId, ProviderType providerType,
		Callback<std::vector<ProviderType>> success, Failure failure) = 0;
	virtual void DisassociateAccount(
		const std::string& accountId, ProviderType providerType, Callback<> success, Failure failure) = 0;
	virtual void LoadAssociatedProviders(const std::string& accountId, bool shouldUpdateProvidersState,
		Callback<std::vector<ProviderType>> success, Failure failure) = 0;
	// Signs out of every provider whose signed-in user is not in this list.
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
	// Returns null, after calling `failure`, when the provider is missing or not available.
	ILoginProvider* FindEnabled(ProviderType providerType, const Failure& failure) const;
	// The signed-in user's credentials for a request, optionally with the account to link. Empty, after calling
	// `failure`, when nobody is signed in.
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

} // namespace velmora
