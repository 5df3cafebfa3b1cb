#include "velmora/platform/account/LoginController.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/account/ResponseError.h"
#include "velmora/platform/account/providers/DummyProvider.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

namespace {

constexpr std::int32_t Refused = 400;

std::string MessageOf(LoginControllerError error, ProviderType providerType, const std::string& additionalMessage) {
	const std::string name = NameOf(providerType);
	switch (error) {
	case LoginControllerError::NotAvailable: return name + " not available for current platform.";
	case LoginControllerError::NotLoggedIn: return name + ": User not logged in.";
	case LoginControllerError::FailedToLogin: return name + ": Failed to log in. " + additionalMessage;
	case LoginControllerError::ProviderNotFound: return "Unable to retrieve provider. " + additionalMessage;
	}
	return "Unknown error during request.";
}

} // namespace

PlatformAccountError ToAccountError(
	LoginControllerError error, ProviderType providerType, const std::string& additionalMessage) {
	return {Refused, MessageOf(error, providerType, additionalMessage)};
}

LoginController::LoginController(std::shared_ptr<IPlatformNetworkingInternal> networkClient,
	std::shared_ptr<IPlatformIdentification> identification, const std::shared_ptr<IPlatformLogger>& logger)
	: networkClient(std::move(networkClient)),
	  identification(std::move(identification)),
	  logger(logger->Extend()->WithPrefix("[LoginController]")) {}

// Providers

ILoginProvider* LoginController::Find(ProviderType providerType) const {
	const auto* provider = providers_.Find(providerType);
	return provider ? provider->get() : nullptr;
}

ILoginProvider* LoginController::FindEnabled(ProviderType providerType, const Failure& failure) const {
	ILoginProvider* provider = Find(providerType);
	if (provider && provider->IsEnabled()) return provider;
	const auto error = provider ? LoginControllerError::NotAvailable : LoginControllerError::ProviderNotFound;
	Answer(failure, ToAccountError(error, providerType));
	return nullptr;
}

void LoginController::Login(ProviderType providerType, Callback<PlayerInfoFromProvider> success, Failure failure) {
	ILoginProvider* provider = FindEnabled(providerType, failure);
	if (!provider) return;
	provider->Login(std::move(success), [providerType, failure](const std::string& message) {
		Answer(failure, ToAccountError(LoginControllerError::FailedToLogin, providerType, message));
	});
}

bool LoginController::Logout(ProviderType providerType) {
	ILoginProvider* provider = Find(providerType);
	if (provider && provider->IsEnabled()) return provider->Logout();
	logger->LogWarning(provider ? "Cannot logout because provider is not available for the current platform"
								: "Trying to logout from a provider that is not initialized.");
	return false;
}

bool LoginController::IsLogged(ProviderType providerType) const {
	const ILoginProvider* provider = Find(providerType);
	return provider && provider->IsLogged();
}

bool LoginController::IsAssociated(ProviderType providerType) const {
	const ILoginProvider* provider = Find(providerType);
	return provider && provider->isAssociated();
}

bool LoginController::IsEnabled(ProviderType providerType) const {
	const ILoginProvider* provider = Find(providerType);
	return provider && provider->IsEnabled();
}

bool LoginController::IsWaitingLoginResponse(ProviderType providerType) const {
	const ILoginProvider* provider = Find(providerType);
	return provider && provider->IsWaitingLoginResponse();
}

// Authentication service

std::optional<LoginController::Credential> LoginController::CredentialOf(
	ProviderType providerType, const Failure& failure, const std::string& accountId) const {
	const ILoginProvider* provider = FindEnabled(providerType, failure);
	if (!provider) return std::nullopt;
	if (!provider->IsLogged()) {
		Answer(failure, ToAccountError(LoginControllerError::NotLoggedIn, providerType));
		return std::nullopt;
	}
	Credential credential{{"tenantId", identification->tenantId()}, {"providerUserId", provider->GetUserId()},
		{"providerUserToken", provider->GetUserToken()}};
	if (!accountId.empty()) credential.Set("accountId", accountId);
	if (providerType != ProviderType::GooglePlayGames) return credential;

	const auto* gamesService = dynamic_cast<const IGooglePlayGamesProvider*>(provider);
	const std::string accessToken = gamesService ? gamesService->GetUserAccessToken() : std::string();
	if (IsBlank(accessToken)) {
		Answer(failure, {Refused, NameOf(providerType) + ": missing access token"});
		return std::nullopt;
	}
	credential.Set("providerUserAccessToken", accessToken);
	return credential;
}

void LoginController::GetAccount(ProviderType providerType, Callback<LinkedAccount> success, Failure failure) {
	const std::optional<Credential> credential = CredentialOf(providerType, failure);
	if (!credential) return;
	HttpFields query;
	for (const auto& [name, value] : *credential) query.Set(name, PercentEncoded(value));
	networkClient->SendRequest<GetAccountResponse>(
		{.method = HTTPMethod::Get,
			.url = AuthenticationRoutes::AccountsOf(Find(providerType)->GetProviderName()),
			.queryParams = query,
			.shows = AuthenticationRoutes::ProvidersOf(identification->player()->accountId())},
		WhileAlive(this, [this, success, failure](const PlatformNetworkResponse<GetAccountResponse>& response) {
			if (const auto error = ErrorOf(response)) return Answer(failure, *error);
			if (!HasAccount(response))
				return Answer(
					failure, {IncompleteAnswer, "Failed to deserialize the server response. Error=No account"});
			Answer(success, {*response.data->account, ParseProviders(response.data->providers)});
		}));
}

void LoginController::AssociateAccount(const std::string& accountId, ProviderType providerType,
	Callback<std::vector<ProviderType>> success, Failure failure) {
	const std::optional<Credential> credential = CredentialOf(providerType, failure, accountId);
	if (!credential) return;
	networkClient->SendRequest<GetAccountResponse>(
		{.method = HTTPMethod::Post,
			.url = AuthenticationRoutes::AccountsOf(Find(providerType)->GetProviderName()),
			.body = *credential,
			.resource = AuthenticationRoutes::ProvidersOf(accountId),
			.repetition = Repetition::IsHarmless},
		WhileAlive(this, [this, success, failure](const PlatformNetworkResponse<GetAccountResponse>& response) {
			if (const auto error = ErrorOf(response)) return Answer(failure, *error);
			UpdateProvidersState(ParseProviders(response.data->providers));
			Answer(success, ParseProviderTypeStrings(response.data->providers));
		}));
}

void LoginController::DisassociateAccount(
	const std::string& accountId, ProviderType providerType, Callback<> success, Failure failure) {
	const ILoginProvider* provider = FindEnabled(providerType, failure);
	if (!provider) return;
	networkClient->SendRequest<GetAccountResponse>(
		{.method = HTTPMethod::Put,
			.url = AuthenticationRoutes::AccountsOf(provider->GetProviderName()),
			.body = DisassociateAccountRequest{identification->tenantId(), accountId},
			.resource = AuthenticationRoutes::ProvidersOf(accountId)},
		WhileAlive(
			this, [this, providerType, success, failure](const PlatformNetworkResponse<GetAccountResponse>& response) {
				if (response.error) return Answer(failure, {response.statusCode, response.error->message});
				// Only success matters here, not the body.
				if (const auto error = ErrorOf(response, response.deserializationException))
					return Answer(failure, *error);
				if (ILoginProvider* provider = Find(providerType)) {
					provider->SetAssociated(false);
					if (!Logout(providerType))
						logger->LogWarning("Account was disassociated, but player could not be logged out.");
				}
				Answer(success);
			}));
}

void LoginController::LoadAssociatedProviders(const std::string& accountId, bool shouldUpdateProvidersState,
	Callback<std::vector<ProviderType>> success, Failure failure) {
	const std::string url = AuthenticationRoutes::ProvidersOf(accountId);
	networkClient->SendRequest<GetPlayerProvidersResponse>(
		{.method = HTTPMethod::Get,
			.url = url,
			.queryParams = {{"tenantId", PercentEncoded(identification->tenantId())}},
			.shows = url},
		WhileAlive(this,
			[this, shouldUpdateProvidersState, success, failure](
				const PlatformNetworkResponse<GetPlayerProvidersResponse>& response) {
				if (const auto error = ErrorOf(response)) return Answer(failure, *error);
				if (shouldUpdateProvidersState) UpdateProvidersState(ParseProviders(response.data->providers));
				Answer(success, ParseProviderTypeStrings(response.data->providers));
			}));
}

std::vector<ProviderType> LoginController::ParseProviderTypeStrings(const std::vector<Provider>& records) const {
	std::vector<ProviderType> types;
	for (const Provider& record : records) {
		if (const auto providerType = ProviderTypes::From(record.providerName))
			types.push_back(*providerType);
		else
			logger->LogError("LoginController: Provider \"" + record.providerName + "\" not found.");
	}
	return types;
}

std::vector<ProviderUserInfo> LoginController::ParseProviders(const std::vector<Provider>& records) const {
	std::vector<ProviderUserInfo> users;
	for (const Provider& record : records) {
		if (const auto providerType = ProviderTypes::From(record.providerName))
			users.push_back({*providerType, record.providerUserId});
		else
			logger->LogError("LoginController: Provider \"" + record.providerName + "\" could not be parsed.");
	}
	return users;
}

// Providers of the current account

void LoginController::UpdateProvidersState(const std::vector<ProviderUserInfo>& associatedProviders) {
	OrderedMap<ProviderType, std::string> userIds;
	for (const ProviderUserInfo& user : associatedProviders) userIds.Set(user.providerType, user.userId);
	for (const ProviderType providerType : ProviderTypes::All()) {
		ILoginProvider* provider = Find(providerType);
		if (!provider) continue;
		if (const std::string* userId = userIds.Find(providerType))
			Associate(providerType, *provider, *userId);
		else if (provider->isAssociated())
			Disassociate(providerType, *provider);
	}
}

void LoginController::Associate(ProviderType providerType, ILoginProvider& provider, const std::string& userId) {
	const std::string name = NameOf(providerType);
	logger->LogDebug("Provider " + name + " is associated to the new player account, checking what to do");
	if (provider.IsLogged() && provider.GetUserId() != userId) {
		logger->LogDebug("Logging out from provider " + name +
			" since the logged in provider account is associated to the previous player account.");
		provider.Logout();
	}
	logger->LogDebug("Marking provider " + name + " as associated");
	provider.SetAssociated(true);
}

void LoginController::Disassociate(ProviderType providerType, ILoginProvider& provider) {
	const std::string name = NameOf(providerType);
	logger->LogDebug(
		"Logging out from " + name + " since the logged in provider account is not associated to the current account");
	provider.Logout();
	logger->LogDebug("Marking provider " + name + " as not associated");
	provider.SetAssociated(false);
}

void LoginController::UpdateProviderStorage(const ProviderStorage& storage) {
	for (const auto& [providerType, provider] : providers_) {
		const auto dummyProvider = std::dynamic_pointer_cast<DummyProvider>(provider);
		if (dummyProvider) return dummyProvider->UpdateStorage(storage.dummyProviderPersistence);
	}
}

} // namespace velmora
