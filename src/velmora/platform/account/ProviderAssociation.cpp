// The part of PlatformAccountManager that handles sign-in providers: linking them to the player's account, and
// recovering an account through them.

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/AccountManagerAnalytics.h"
#include "velmora/platform/account/PlatformAccountManager.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/IPlatformTelemetry.h"

namespace velmora {

namespace {

// Both flows read this code from GetAccount as "the provider's user has no account yet". Linking
// then goes on to link the user, while recovery reports NoAccountFound.
constexpr std::int32_t NotFound = 404;

// Metrics carry the service's name for the provider, such as "googleplay" for GooglePlayGames,
// while the log fields below carry NameOf.
MetricTags TagsOf(ProviderType providerType) { return {{"provider", ProviderTypes::ToCanonicalString(providerType)}}; }

MetricTags TagsOf(ProviderType providerType, std::int32_t errorCode) {
	MetricTags tags = TagsOf(providerType);
	tags.Set("error_code", ToText(errorCode));
	return tags;
}

} // namespace

// Gives an empty text when the login controller holds no entry for this provider.
std::string PlatformAccountManager::GetProviderUserId(ProviderType providerType) const {
	const auto* provider = loginController->providers().Find(providerType);
	return provider ? (*provider)->GetUserId() : std::string();
}

void PlatformAccountManager::LoginWithProvider(
	ProviderType providerType, Callback<PlayerInfoFromProvider> success, Callback<PlatformAccountError> failure) {
	loginController->Login(providerType, std::move(success), std::move(failure));
}

void PlatformAccountManager::LoadAssociatedProviders(
	Callback<std::vector<ProviderType>> success, Callback<ProviderAssociationLoadError> failure) {
	const std::optional<PlayerAccount> current = LoadCurrentAccount();
	if (!current)
		return Answer(failure,
			{"Player not Authenticated with the authentication service yet, you must authenticate before calling this "
			 "method"});
	// A success goes straight to the caller. An error is rebuilt, because this method's error has
	// room for one text only: message "Timeout" with code 408 becomes "Failed to load associated
	// providers. Error=Timeout (408)". The lambda captures the callback and not the manager, so it
	// needs no WhileAlive.
	loginController->LoadAssociatedProviders(
		current->id(), true, std::move(success), [failure](const PlatformAccountError& error) {
			Answer(
				failure, {Format("Failed to load associated providers. Error={0} ({1})", error.message, error.code)});
		});
}

void PlatformAccountManager::DisassociateAccountFromProvider(
	ProviderType providerType, Callback<> success, Callback<AccountDisassociationError> failure) {
	const std::optional<PlayerAccount> current = LoadCurrentAccount();
	if (!current)
		return Answer(failure,
			{AccountDisassociationErrorType::InternalError,
				"Player not authenticated, you must authenticate before disassociating an account from a provider"});
	loginController->DisassociateAccount(current->id(), providerType, std::move(success),
		[failure](const PlatformAccountError& error) { Answer(failure, AccountDisassociationError(error)); });
}

// Linking: signs in, checks whether the provider's user already has an account, and links the user if not.

void PlatformAccountManager::AssociateAccountWithProvider(
	ProviderType providerType, Callback<> success, Callback<AccountAssociationError> failure) {
	using enum AccountAssociationErrorType;
	// Read once, before the sign-in, and then handed by value from step to step. The whole chain
	// therefore works for the account that was current when the caller asked.
	const std::optional<PlayerAccount> current = LoadCurrentAccount();
	// No service has answered at this point, so the code for the failure metric is derived from
	// the error type.
	if (!current)
		return FailToAssociate(providerType, AccountErrorTypes::ToStatusCode(InternalError),
			{InternalError,
				"Player not authenticated with the Authentication Service yet, you must authenticate before calling "
				"this method",
				{}},
			failure);
	loginController->Login(providerType,
		WhileAlive(this,
			[this, current, providerType, success, failure](
				const PlayerInfoFromProvider&) { LookUpLinkedAccount(*current, providerType, success, failure); }),
		WhileAlive(this, [this, providerType, failure](const PlatformAccountError& error) {
			// The provider's own code goes into the metric only. The caller gets
			// LoginWithProviderFailed with the provider's message.
			FailToAssociate(providerType, error.code, {LoginWithProviderFailed, error.message, {}}, failure);
		}));
}

// Second step of linking, with three ways on: a found account goes to CompareLinkedAccount, a 404
// goes to LinkCurrentAccount, and any other error ends the attempt as an InternalError.
void PlatformAccountManager::LookUpLinkedAccount(const PlayerAccount& current, ProviderType providerType,
	Callback<> success, Callback<AccountAssociationError> failure) {
	logger->LogDebug("Login with provider successful, checking if there's an account linked with the provider already",
		{{"provider", NameOf(providerType)}});
	loginController->GetAccount(providerType,
		WhileAlive(this,
			[this, current, providerType, success, failure](const LinkedAccount& linked) {
				CompareLinkedAccount(current, providerType, linked, success, failure);
			}),
		WhileAlive(this, [this, current, providerType, success, failure](const PlatformAccountError& error) {
			logger->LogDebug(
				"No account found, checking if no account was linked to provider or if there was another error",
				{{"provider", NameOf(providerType)}});
			// Must come before the failure below, since a provider that was never linked arrives
			// here as an error too. A 404 continues with linking and counts as no failure, while a
			// 500 is counted with error_code 500 and reported.
			if (error.code == NotFound) return LinkCurrentAccount(current, providerType, success, failure);
			logger->LogDebug("Get account failed with unexpected error",
				{{"provider", NameOf(providerType)}, {"persisted_account", current.id()}, {"error_code", error.code},
					{"error_message", error.message}});
			FailToAssociate(
				providerType, error.code, {AccountAssociationErrorType::InternalError, error.message, {}}, failure);
		}));
}

// Decides by the account ids alone. If the current account is "A" and the provider is linked to
// "A", the link exists already and the call succeeds without a linking request. If the provider is
// linked to "B", nothing is changed, and the error carries "B" so that the caller can name that
// account or offer to recover it.
void PlatformAccountManager::CompareLinkedAccount(const PlayerAccount& current, ProviderType providerType,
	const LinkedAccount& linked, const Callback<>& success, const Callback<AccountAssociationError>& failure) {
	const LogFields provider{{"provider", NameOf(providerType)}};
	logger->LogDebug("Found linked account, checking if the recovered account matches the persisted account",
		{{"provider", NameOf(providerType)}, {"recovered_account", linked.account.id()},
			{"persisted_account", current.id()}});
	if (linked.account.id() != current.id()) {
		using enum AccountAssociationErrorType;
		logger->LogDebug("Association failed, accounts don't match", provider);
		return FailToAssociate(providerType,
			AccountErrorTypes::ToStatusCode(ProviderAlreadyAssociatedWithAnotherAccount),
			{ProviderAlreadyAssociatedWithAnotherAccount,
				"This provider already has an account associated with it. Call RecoverAccountFromProvider or log out "
				"from the provider",
				linked.account.id()},
			failure);
	}
	logger->LogDebug("Association successful, accounts match", provider);
	// AssociateAccount is not called on this path, so the provider list that came with the linked
	// account is what brings the login controller up to date.
	loginController->UpdateProvidersState(linked.providers);
	// Analytics is optional, so each use checks it first. Old and new id are equal because linking
	// never changes the account.
	if (analytics) analytics->OnAccountChange({current.id(), current.id(), providerType});
	// Finding an existing link to the same account counts as an association, just like making a
	// new one.
	counters.associations->Add(1, TagsOf(providerType));
	Answer(success);
}

// Last step of linking, reached only after the service answered that the provider's user has no
// account.
void PlatformAccountManager::LinkCurrentAccount(const PlayerAccount& current, ProviderType providerType,
	Callback<> success, Callback<AccountAssociationError> failure) {
	const LogFields fields{{"provider", NameOf(providerType)}, {"persisted_account", current.id()}};
	logger->LogDebug("No account was found, associating provider with persisted account", fields);
	loginController->AssociateAccount(current.id(), providerType,
		WhileAlive(this,
			[this, id = current.id(), providerType, success, fields](const std::vector<ProviderType>& providers) {
				logger->LogDebug("Association successful", fields);
				// The account counts as newly created when the answer lists exactly one provider.
				// With {GooglePlayGames} the flag is true; with {Facebook, GooglePlayGames} the
				// account had a provider before, and the flag is false.
				if (analytics)
					analytics->OnAccountChange({.oldAccountId = id,
						.newAccountId = id,
						.providerType = providerType,
						.isNewAccountCreation = providers.size() == 1});
				counters.associations->Add(1, TagsOf(providerType));
				Answer(success);
			}),
		WhileAlive(this, [this, providerType, failure, fields](const PlatformAccountError& error) {
			// The captured fields are const inside the lambda, so the error is added to a copy.
			LogFields failed = fields;
			failed["error"] = error.message;
			logger->LogDebug("Association failed", failed);
			FailToAssociate(
				providerType, error.code, {AccountAssociationErrorType::InternalError, error.message, {}}, failure);
		}));
}

// Each failure of the linking steps ends here, which keeps the metric and the caller's answer
// together: one count and one answer per failed attempt. The code is used for the metric only; the
// caller sees just the error.
void PlatformAccountManager::FailToAssociate(ProviderType providerType, std::int32_t code,
	const AccountAssociationError& error, const Callback<AccountAssociationError>& failure) {
	counters.associationsFailures->Add(1, TagsOf(providerType, code));
	Answer(failure, error);
}

// Recovery: signs in and switches to the account that the provider's user is linked to.

void PlatformAccountManager::RecoverAccountFromProvider(ProviderType providerType,
	Callback<std::shared_ptr<IPlatformPlayer>> success, Callback<AccountRecoveryError> failure) {
	using enum AccountRecoveryErrorType;
	// Kept from before the sign-in, because the switch later needs the old account for its log and
	// for ReportRecovery.
	const std::optional<PlayerAccount> previous = LoadCurrentAccount();
	if (!previous)
		return FailToRecover(providerType, AccountErrorTypes::ToStatusCode(InternalError),
			{InternalError,
				"Player not authenticated, you must authenticate before recovering an account from a provider"},
			failure);

	const auto onLinked = WhileAlive(this, [this, previous, providerType, success](const LinkedAccount& linked) {
		// The lambda copies `linked`, which is a reference to the callback's argument. The switch
		// can then run later than this callback without reading an account that is gone.
		AfterSignIn([=, this] { SwitchToLinkedAccount(*previous, providerType, linked, success); });
	});
	const auto onNoneLinked = WhileAlive(this, [this, providerType, failure](const PlatformAccountError& error) {
		// A 404 means that the sign-in worked but there is nothing to recover, so the caller can
		// tell it from a real failure.
		const AccountRecoveryErrorType errorType = error.code == NotFound ? NoAccountFound : InternalError;
		// Unlike in linking, the metric gets the status code of the error type and not the
		// service's own code. A 503 and a 500 are therefore counted under the same code, that of
		// InternalError.
		FailToRecover(providerType, AccountErrorTypes::ToStatusCode(errorType), {errorType, error.message}, failure);
	});
	loginController->Login(providerType,
		WhileAlive(this,
			[this, providerType, onLinked, onNoneLinked](const PlayerInfoFromProvider&) {
				logger->LogDebug("Login with provider successful, fetching linked account with current player account",
					{{"provider", NameOf(providerType)}});
				// GetAccount is asked only after the sign-in succeeded, and its two answers were
				// prepared above: onLinked switches the account, onNoneLinked reports the failure.
				loginController->GetAccount(providerType, onLinked, onNoneLinked);
			}),
		WhileAlive(this, [this, providerType, failure](const PlatformAccountError& error) {
			FailToRecover(providerType, error.code, {LoginWithProviderFailed, error.message}, failure);
		}));
}

// Takes no failure callback: once the linked account is known, the caller is told of success, even
// if the lookup in ReportRecovery fails later. The linked account may be the previous one; the
// same steps run then, and ReportRecovery compares the ids.
void PlatformAccountManager::SwitchToLinkedAccount(const PlayerAccount& previous, ProviderType providerType,
	const LinkedAccount& linked, const Callback<std::shared_ptr<IPlatformPlayer>>& success) {
	const std::string linkedId = linked.account.id();
	logger->LogDebug("Found linked account, switching to it",
		{{"old_account", previous.id()}, {"new_account", linkedId}, {"provider", NameOf(providerType)}});
	SwitchAccountInternal(linked.account, linked.providers, AccountSwitchSource::AccountRecovery);
	// Must be called while requests still carry the previous account's token.
	ReportRecovery(previous.id(), linkedId, providerType);
	// Has to stay below ReportRecovery, which asks for the providers of the account that is being
	// left.
	UpdateCurrentAccount(linked.account);
	counters.recovery->Add(1, TagsOf(providerType));
	logger->LogDebug("Account switching successful, recovery done", {{"new_account_id", linkedId}});
	// Answered last, so the caller receives the player after the current account has been updated.
	Answer(success, identification->player());
}

// Finds out whether the switch left an account behind that no provider leads to. It only starts
// the lookup, so the analytics event can follow after the caller of the recovery has been
// answered.
void PlatformAccountManager::ReportRecovery(
	const std::string& previousId, const std::string& linkedId, ProviderType providerType) {
	loginController->LoadAssociatedProviders(previousId, false,
		WhileAlive(this,
			[this, previousId, linkedId, providerType](const std::vector<ProviderType>& providers) {
				// With previous "A", linked "B" and no providers on "A", no provider sign-in leads
				// back to "A", so it is reported as discarded. If "A" has a provider, or if both
				// ids are "A", nothing is lost.
				const bool isLost = previousId != linkedId && providers.empty();
				if (analytics)
					analytics->OnAccountChange({.oldAccountId = previousId,
						.newAccountId = linkedId,
						.providerType = providerType,
						.isEphemeralAccountIdDiscard = isLost});
			}),
		WhileAlive(this, [this, previousId, linkedId, providerType](const PlatformAccountError& error) {
			// A failed lookup does not drop the event. The account change is still reported,
			// marked as one where the state of the old account is unknown.
			logger->LogDebug("Could not determine if persisted account was ephemeral. Error: " + error.message);
			if (analytics)
				analytics->OnAccountChange({.oldAccountId = previousId,
					.newAccountId = linkedId,
					.providerType = providerType,
					.canDetermineIfOldAccountIdIsEphemeral = false});
		}));
}

// A failed recovery is also a failed account switch, so it raises two counters. The switch counter
// names recovery as its source, and the recovery counter names the provider.
void PlatformAccountManager::FailToRecover(ProviderType providerType, std::int32_t code,
	const AccountRecoveryError& error, const Callback<AccountRecoveryError>& failure) {
	counters.accountSwitchFailures->Add(
		1, {{"status_code", ToText(code)}, {"source", NameOf(AccountSwitchSource::AccountRecovery)}});
	counters.recoveryFailures->Add(1, TagsOf(providerType, code));
	Answer(failure, error);
}

// Links Google Play Games automatically, once, after the first authentication.

void PlatformAccountManager::AutoAssociateGooglePlayGames() {
	// Comes first so that each way out, including the one for a disabled provider, uses up the
	// single attempt.
	autoAssociation->Dispose();
	if (!loginController->IsEnabled(ProviderType::GooglePlayGames)) {
		const std::string problem = "Google Play Games provider is not enabled";
		logger->LogDebug(problem + ", skipping auto association");
		// No request was made, so the 400 is set here to give the error a code.
		return CompleteAutoAssociation(
			std::make_exception_ptr(AutoAssociationException(problem, PlatformAccountError{400, problem})));
	}
	// A player who is signed in already skips the first login. Both paths meet in
	// AssociateAfterAutoLogin.
	if (loginController->IsLogged(ProviderType::GooglePlayGames)) {
		logger->LogDebug("User is already logged in to Google Play Games, attempting account association");
		return AssociateAfterAutoLogin();
	}
	logger->LogDebug("User is not logged in to Google Play Games, attempting auto association");
	loginController->Login(ProviderType::GooglePlayGames,
		WhileAlive(this,
			[this](const PlayerInfoFromProvider&) {
				logger->LogInfo("Google Play Games auto association successful");
				AssociateAfterAutoLogin();
			}),
		WhileAlive(this, [this](const PlatformAccountError& error) {
			logger->LogDebug("Google Play Games auto association failed: " + error.message);
			CompleteAutoAssociation(
				std::make_exception_ptr(AutoAssociationException("Google Play Games auto association failed", error)));
		}));
}

// Checks the known state first, because AssociateAccountWithProvider would start with another
// Login and a GetAccount request. An existing link counts as success.
void PlatformAccountManager::AssociateAfterAutoLogin() {
	if (loginController->IsAssociated(ProviderType::GooglePlayGames)) {
		logger->LogDebug("Account is already associated with Google Play Games, auto association complete");
		return CompleteAutoAssociation({});
	}
	AssociateAccountWithProvider(ProviderType::GooglePlayGames,
		WhileAlive(this,
			[this] {
				logger->LogInfo("Successfully associated account with Google Play Games during auto association");
				CompleteAutoAssociation({});
			}),
		WhileAlive(this, [this](const AccountAssociationError& error) {
			logger->LogDebug(
				"Failed to associate account with Google Play Games during auto association: " + error.message);
			// Only this error type fills in alreadyAssociatedAccountId. The account is not
			// switched here; the hint in the log leaves recovery to the game.
			if (error.errorType == AccountAssociationErrorType::ProviderAlreadyAssociatedWithAnotherAccount)
				logger->LogDebug("Google Play Games is associated with another account (" +
					error.alreadyAssociatedAccountId + "). Consider recovering it.");
			CompleteAutoAssociation(std::make_exception_ptr(
				AutoAssociationException("Failed to associate account with Google Play Games", error)));
		}));
}

// Each path of the auto association ends here. An empty result means success, and a failure
// arrives as an AutoAssociationException that wraps the underlying error.
void PlatformAccountManager::CompleteAutoAssociation(const Result<>& result) const {
	Answer(googlePlayGamesOptions->onAutoAssociationCompleted, result);
}

} // namespace velmora
