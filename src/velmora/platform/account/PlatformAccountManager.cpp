#include "velmora/platform/account/PlatformAccountManager.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/account/AccountManagerAnalytics.h"
#include "velmora/platform/account/AuthenticationRoutes.h"
#include "velmora/platform/account/ResponseError.h"
#include "velmora/platform/account/providers/DefaultProviders.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/core/networking/PercentEncoding.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

constexpr const char* UnreadableAccount = "Failed to deserialize server response. Account was not persisted.";
constexpr const char* OtherAccount = "The service answered with another account.";
constexpr const char* NotStored = "The device cannot store the account.";
constexpr const char* TokenLost = "The account exists, but this device cannot read its token.";

MetricTags StatusCode(std::int32_t code) { return {{"status_code", ToText(code)}}; }

} // namespace

PlatformAccountManager::Counters::Counters(IPlatformTelemetry& telemetry) {
	const auto make = [&telemetry](const char* name, const char* description) {
		return telemetry.metrics().CreateCounter(
			std::string("velmora.platform.sdk.account_manager.") + name, description);
	};
	accountsCreated = make("authentication.accounts_created", "Account Manager SDK created accounts");
	accountCreationFailures = make(
		"authentication.account_creation_failures", "Account Manager SDK account creation failures");
	accountsAuthenticated = make("authentication.accounts_authenticated", "Account Manager SDK authenticated accounts");
	accountAuthenticationFailures = make(
		"authentication.account_authentication_failures", "Account Manager SDK account authentication failures");
	accountsSwitched = make("authentication.accounts_switched", "Account Manager SDK switched accounts");
	accountSwitchFailures = make(
		"authentication.account_switch_failures", "Account Manager SDK account switch failures");
	associations = make("associated_providers", "Account Manager SDK associated accounts for each provider");
	associationsFailures = make(
		"provider_association_failures", "Account Manager SDK account association failures for each provider");
	recovery = make("accounts_recovered", "Account Manager SDK recovered accounts for each provider");
	recoveryFailures = make(
		"account_recovery_failures", "Account Manager SDK account recovery failures for each provider");
}

PlatformAccountManager::PlatformAccountManager(std::shared_ptr<IPlatformNetworkingInternal> networkClient,
	std::shared_ptr<IPlatformIdentificationInternal> identification, std::shared_ptr<IPlatformDeviceInfo> deviceInfo,
	IPlatformTelemetry& telemetry, const std::shared_ptr<IPlatformLogger>& logger,
	std::shared_ptr<IFacebookInternal> facebook, std::shared_ptr<ITrackingTransparency> trackingTransparency,
	std::shared_ptr<IAccountManagerStorage> storage, std::shared_ptr<ILoginController> loginController,
	const std::optional<PlatformAccountManagerOptions>& options)
	: networkClient(std::move(networkClient)),
	  identification(std::move(identification)),
	  deviceInfo(std::move(deviceInfo)),
	  logger(logger->Extend()->WithPrefix(PlatformServices::LogPrefix(PlatformService::AccountManager))),
	  storage(std::move(storage)),
	  counters(telemetry),
	  googlePlayGamesOptions(options ? options->googlePlayGamesOptions : std::nullopt),
	  loginController(std::move(loginController)) {
	this->storage->Initialize();
	if (!this->loginController) {
		const FacebookOptions facebookOptions = options ? options->facebookOptions.value_or(FacebookOptions())
														: FacebookOptions();
		this->loginController = Make<LoginController>(this->networkClient, this->identification, logger);
		this->loginController->providers() = MakeDefaultProviders(
			this->storage->GetProviderStorage(this->identification->player()->accountId()), this->networkClient,
			this->identification, logger, trackingTransparency, facebook, facebookOptions);
	}
	// Bound first, so that other handlers see the new status.
	disposables.Add({onAuthenticated_.Bind(
						 this, [this] { authenticationStatus_ = AuthenticationStatus::Authenticated; }),
		onFailedToAuthenticate_.Bind(this, [this] { authenticationStatus_ = AuthenticationStatus::Unauthenticated; })});
	if (googlePlayGamesOptions && googlePlayGamesOptions->enableAutoAssociation)
		autoAssociation = onAuthenticated_.Bind(this, &PlatformAccountManager::AutoAssociateGooglePlayGames);
}

// Current account

std::optional<PlayerAccount> PlatformAccountManager::LoadCurrentAccount() const {
	return storage->Load(identification->player()->accountId());
}

void PlatformAccountManager::UpdateCurrentAccount(const PlayerAccount& account) {
	account_ = std::make_shared<PlayerAccount>(account);
	onCurrentPlayerAccountUpdated_.Set(account_);
}

PlayerAccountData PlatformAccountManager::BuildAccountData() const {
	const SystemInfo system = deviceInfo->system();
	const RegionInfo region = deviceInfo->region();
	return {.fiu = identification->deviceId(),
		.bundleId = identification->bundleId(),
		.platform = ToLower(NameOf(system.platform)),
		.buildNumber = identification->gameBuildNumber(),
		.deviceType = deviceInfo->model(),
		.clientVersion = identification->gameVersion(),
		.language = region.languageCode,
		.osVersion = system.version,
		.region = region.countryCode};
}

void PlatformAccountManager::Succeed(const PlayerAccount& account, const Callback<PlayerAccount>& success) {
	--attempts;
	storage->Save(account);
	UpdateCurrentAccount(account);
	Answer(success, account);
	AnswerWaiting(SignedIn());
	onAuthenticated_.Trigger();
}

void PlatformAccountManager::Fail(const PlatformAccountError& error, const Callback<PlatformAccountError>& failure) {
	--attempts;
	Answer(failure, error);
	if (attempts == 0) AnswerWaiting({nullptr, error});
	onFailedToAuthenticate_.Set(error);
}

void PlatformAccountManager::AnswerWaiting(const PlatformAuthenticationResult& result) {
	for (const auto& callback : std::exchange(waiting, {})) Answer(callback, result);
}

void PlatformAccountManager::AfterSignIn(std::function<void()> change) {
	if (attempts == 0) return change();
	waiting.push_back([this, change = std::move(change)](const auto&) { AfterSignIn(change); });
}

// Authentication

bool PlatformAccountManager::isNewAccount() const { return account_ && account_->id() == createdAccountId; }

PlatformAuthenticationResult PlatformAccountManager::SignedIn() const {
	return {identification->player(), {}, isNewAccount()};
}

void PlatformAccountManager::CreateOrAuthenticate(Callback<PlatformAuthenticationResult> callback) {
	const auto succeed = [this, callback] { Answer(callback, SignedIn()); };
	if (authenticationStatus_ == AuthenticationStatus::Authenticated) return succeed();
	// A second request would replace the token that the first one brings.
	if (attempts > 0) return waiting.push_back(std::move(callback));

	const auto success = WhileAlive(this, [succeed](const PlayerAccount&) { succeed(); });
	const auto failure = [callback](const PlatformAccountError& error) { Answer(callback, {nullptr, error}); };
	const std::optional<PlayerAccount> account = LoadCurrentAccount();
	if (account && !account->securityToken().empty()) {
		logger->LogInfo("Player account found. Authenticating account.");
		return Authenticate(success, failure);
	}
	const auto player = identification->player();
	if (const std::string token = player->authenticationToken(); !token.empty()) {
		// Only the account's file is lost or damaged. The service knows the account and would not create it again.
		logger->LogInfo("Player account not found, but its token is known. Fetching the account.");
		authenticationStatus_ = AuthenticationStatus::Authenticating;
		return Fetch(player->accountId(), token, success, failure);
	}
	if (account) return RefuseWithoutToken(failure);
	logger->LogInfo("Player account not found. Creating a new account.");
	Create(success, failure);
}

// The service would refuse the account.
void PlatformAccountManager::RefuseWithoutToken(Callback<PlatformAccountError> failure) {
	authenticationStatus_ = AuthenticationStatus::Authenticating;
	++attempts;
	MainThread::Post(WhileAlive(this, [this, failure] {
		Fail({PlatformAccountError::TokenLost, TokenLost}, failure);
		counters.accountAuthenticationFailures->Add(1, StatusCode(PlatformAccountError::TokenLost));
	}));
}

void PlatformAccountManager::Create(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) {
	Create(identification->player()->accountId(), std::move(success), std::move(failure));
}

void PlatformAccountManager::Create(
	const std::string& accountId, Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) {
	authenticationStatus_ = AuthenticationStatus::Authenticating;
	++attempts;
	if (!storage->CanAskForAccount())
		return MainThread::Post(WhileAlive(this, [this, failure] { Fail({0, NotStored}, failure); }));
	networkClient->SendRequest<CreateResponse>(
		{.method = HTTPMethod::Post,
			.url = AuthenticationRoutes::CreateAccount(),
			.options = PlatformNetworkingOptions(),
			.body = CreateRequest{identification->tenantId(), accountId, BuildAccountData()},
			.repetition = Repetition::IsHarmless},
		WhileAlive(this, [this, accountId, success, failure](const PlatformNetworkResponse<CreateResponse>& response) {
			std::optional<PlatformAccountError> error = RequestErrorOf(response);
			if (!error && !HasAccount(response)) error = {IncompleteAnswer, UnreadableAccount};
			// The player's progress is kept under the id that was asked for.
			if (!error && response.data->account->id() != accountId) error = {IncompleteAnswer, OtherAccount};
			if (!error && !storage->CanUseAccount(*response.data->account)) error = {0, NotStored};
			if (!error) {
				createdAccountId = accountId;
				Succeed(*response.data->account, success);
				return counters.accountsCreated->Add(1);
			}
			// A switch to another account that failed leaves the player's own as it was.
			constexpr std::int32_t Conflict = 409;
			const bool isTokenLost = error->code == Conflict && accountId == identification->player()->accountId();
			Fail(isTokenLost ? PlatformAccountError{PlatformAccountError::TokenLost, TokenLost} : *error, failure);
			counters.accountCreationFailures->Add(1, StatusCode(error->code));
		}));
}

void PlatformAccountManager::Authenticate(Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) {
	if (const std::optional<PlayerAccount> account = LoadCurrentAccount())
		return Authenticate(*account, std::move(success), std::move(failure));
	constexpr std::int32_t code = 400;
	Answer(failure, {code, "Account not found in device, it must be created prior to authentication."});
	counters.accountAuthenticationFailures->Add(1, StatusCode(code));
}

void PlatformAccountManager::Authenticate(
	PlayerAccount account, Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) {
	authenticationStatus_ = AuthenticationStatus::Authenticating;
	++attempts;
	networkClient->SendRequest<AuthenticateResponse>({.method = HTTPMethod::Post,
														 .url = AuthenticationRoutes::AuthenticateAccount(),
														 .options = PlatformNetworkingOptions(),
														 .body = AuthenticateRequest{identification->tenantId(),
															 account.id(), account.securityToken(), BuildAccountData()},
														 .repetition = Repetition::IsHarmless},
		WhileAlive(
			this, [this, account, success, failure](const PlatformNetworkResponse<AuthenticateResponse>& response) {
				std::optional<PlatformAccountError> error = RequestErrorOf(response);
				if (!error && !response.data) error = {IncompleteAnswer, UnreadableAccount};
				if (!error) {
					PlayerAccount present = account;
					present.SetAccountData(BuildAccountData());
					Succeed(present, success);
					return counters.accountsAuthenticated->Add(1);
				}
				Fail(*error, failure);
				counters.accountAuthenticationFailures->Add(1, StatusCode(response.statusCode));
			}));
}

void PlatformAccountManager::Fetch(const std::string& accountId, const std::string& securityToken,
	Callback<PlayerAccount> success, Callback<PlatformAccountError> failure) {
	++attempts;
	networkClient->SendRequest<FetchResponse>(HTTPMethod::Get, AuthenticationRoutes::FetchAccount(accountId),
		{{.overridePlatformHeaders = true}}, {}, {{"tenantId", PercentEncoded(identification->tenantId())}},
		{{PlatformServiceHosts::PlayerTokenHeader, securityToken}, {PlatformServiceHosts::PlayerIdHeader, accountId}},
		WhileAlive(this,
			[this, accountId, securityToken, success, failure](const PlatformNetworkResponse<FetchResponse>& response) {
				if (const auto error = RequestErrorOf(response)) return Fail(*error, failure);
				if (!HasAccount(response))
					return Fail({IncompleteAnswer, "Failed to deserialize server response."}, failure);
				if (response.data->account->id() != accountId) return Fail({IncompleteAnswer, OtherAccount}, failure);
				PlayerAccount account = *response.data->account;
				account.SetSecurityToken(securityToken);
				Succeed(account, success);
			}));
}

// Switching accounts

void PlatformAccountManager::SwitchAccount(const std::string& accountId,
	const std::optional<std::string>& securityToken, Callback<PlatformAuthenticationResult> callback) {
	if (attempts > 0) return AfterSignIn([=, this] { SwitchAccount(accountId, securityToken, callback); });

	const std::optional<PlayerAccount> current = LoadCurrentAccount();
	if (!securityToken && current && current->id() == accountId) return Answer(callback, SignedIn());

	const std::optional<PlayerAccount> stored = storage->Load(accountId);
	const AuthenticationStatus previousStatus = authenticationStatus_;
	logger->LogInfo("Starting switch into account " + accountId + ".");
	authenticationStatus_ = AuthenticationStatus::Unauthenticated;

	const auto success = WhileAlive(this, [this, callback](const PlayerAccount& account) {
		SwitchAccountInternal(account, {}, AccountSwitchSource::Local);
		Answer(callback, SignedIn());
	});
	const auto failure = WhileAlive(this, [this, callback, previousStatus](const PlatformAccountError& error) {
		counters.accountSwitchFailures->Add(1, StatusCode(error.code));
		authenticationStatus_ = previousStatus;
		Answer(callback, {nullptr, error});
	});
	if (securityToken) {
		logger->LogInfo("Fetching account " + accountId + " and authenticating.");
		return Fetch(accountId, *securityToken, success, failure);
	}
	if (stored) {
		logger->LogInfo("Account " + accountId + " found. Authenticating account.");
		return Authenticate(*stored, success, failure);
	}
	logger->LogInfo("Attempted to switch into account " + accountId +
		" but it was not found on local storage. Creating a new account.");
	Create(accountId, success, failure);
}

void PlatformAccountManager::SwitchAccountInternal(const PlayerAccount& account,
	const std::vector<ProviderUserInfo>& associatedProviders, AccountSwitchSource source) {
	loginController->UpdateProviderStorage(storage->GetProviderStorage(account.id()));
	storage->Save(account);
	loginController->UpdateProvidersState(associatedProviders);
	counters.accountsSwitched->Add(1, {{"source", NameOf(source)}});
}

} // namespace velmora
