/*
 * Connects the player's account to a provider in steps: stop if it is linked, try to recover, then
 * associate. Connect drives these steps, and each helper turns the platform's pair of callbacks
 * into a Completion that the coroutine awaits. A conflict with another account leads to
 * DisconnectAllProviders and one more pass. Cancellation reaches the waits only; requests already
 * handed to the platform are not given the token.
 */
#include "game/account/AccountRecoveryManager.h"

#include "game/data/IRemoteConfig.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/platform/account/IPlatformAccountManager.h"

namespace critters {

std::vector<ProviderType> AccountRecoveryManager::GetProviders() const {
	// The remote flag and the platform must both agree; otherwise the list is empty.
	const bool isOffered = remoteConfig->featureFlags().facebookEnabled &&
		accountManager->IsProviderEnabled(ProviderType::Facebook);
	return isOffered ? std::vector{ProviderType::Facebook} : std::vector<ProviderType>();
}

bool AccountRecoveryManager::IsConnectedToProvider(ProviderType providerType) const {
	return accountManager->IsAssociated(providerType);
}

Task<AccountConnectionResult> AccountRecoveryManager::ConnectToProvider(
	ProviderType providerType, CancellationToken cancellation) {
	return Connect(providerType, true, std::move(cancellation));
}

Task<AccountConnectionResult> AccountRecoveryManager::Connect(
	ProviderType providerType, bool mayRetry, CancellationToken cancellation) {
	AppLogger::BreadCrumb(Format("Connecting account to provider {0}", providerType), "ConnectToProvider");
	if (IsConnectedToProvider(providerType)) {
		AppLogger::BreadCrumb(Format("Player account already associated with {0}", providerType), "ConnectToProvider");
		co_return AccountConnectionResult::AccountAlreadyLinked;
	}
	// Recovery comes before association, so an identity that already has an account leads to that
	// account. A failure here is logged and not returned to the caller.
	if (co_await TryRecoveringAccount(providerType, cancellation)) co_return AccountConnectionResult::AccountRecovered;

	const std::optional<AccountAssociationError> error = co_await Associate(providerType, cancellation);
	if (!error) {
		AppLogger::BreadCrumb(Format("Account associated with provider {0}", providerType), "ConnectToProvider");
		co_return AccountConnectionResult::AccountLinked;
	}
	const std::string failure = Format("Account link failed {0} : {1}", providerType, error->message);
	// Only the conflict with another account is worth a second pass, and only in the first one.
	// Any other error, or the same conflict again, ends with Error.
	if (error->errorType != AccountAssociationErrorType::ProviderAlreadyAssociatedWithAnotherAccount || !mayRetry) {
		AppLogger::Exception(Exception(failure));
		co_return AccountConnectionResult::Error;
	}
	AppLogger::Error(failure, "ConnectToProvider");
	co_await DisconnectAllProviders(cancellation);
	// Passing false limits the work to two passes. The second repeats every step, including the
	// check for an existing link and the recovery, even if some links could not be removed.
	co_return co_await Connect(providerType, false, cancellation);
}

Task<std::optional<AccountAssociationError>> AccountRecoveryManager::Associate(
	ProviderType providerType, CancellationToken cancellation) {
	// No value means success, an error means failure. The callbacks hold copies of the Completion
	// instead of references, since they may run after a cancelled wait has ended this coroutine.
	Completion<std::optional<AccountAssociationError>> answer;
	accountManager->AssociateAccountWithProvider(
		providerType, [answer] { answer.TrySet(std::nullopt); },
		[answer](const AccountAssociationError& error) { answer.TrySet(error); });
	co_return co_await answer.Wait(cancellation);
}

Task<bool> AccountRecoveryManager::TryRecoveringAccount(ProviderType providerType, CancellationToken cancellation) {
	Completion<std::optional<AccountRecoveryError>> answer;
	accountManager->RecoverAccountFromProvider(
		providerType, [answer](const std::shared_ptr<IPlatformPlayer>&) { answer.TrySet(std::nullopt); },
		[answer](const AccountRecoveryError& error) { answer.TrySet(error); });
	const std::optional<AccountRecoveryError> error = co_await answer.Wait(cancellation);
	if (!error) {
		AppLogger::BreadCrumb(Format("Account recovered with provider {0} instead of associating", providerType));
		co_return true;
	}
	AppLogger::Error(Format("Account recover failed {0}. Associating instead. {1}", providerType, error->message));
	AppLogger::BreadCrumb(
		Format("Could not recover account with provider {0}. Attempting to associate instead.", providerType));
	co_return false;
}

Task<> AccountRecoveryManager::DisconnectAllProviders(CancellationToken cancellation) {
	Completion<std::vector<ProviderType>> loaded;
	accountManager->LoadAssociatedProviders([loaded](const std::vector<ProviderType>& found) { loaded.TrySet(found); },
		[loaded](const ProviderAssociationLoadError&) { loaded.TrySet({}); });
	const std::vector<ProviderType> providers = co_await loaded.Wait(cancellation);

	// One Completion for each provider, so that answers may arrive in any order.
	std::vector<Completion<>> answers(providers.size());
	for (std::size_t i = 0; i < providers.size(); ++i) {
		accountManager->DisassociateAccountFromProvider(
			providers[i], [answer = answers[i]] { answer.TrySet(); },
			[answer = answers[i], provider = providers[i]](const AccountDisassociationError& error) {
				AppLogger::Error(
					Format("Failed to disassociate account from provider {0}: {1}", provider, error.message),
					"DisconnectAllProviders");
				// A failure completes the answer too; without this the loop below would wait for
				// it until cancelled.
				answer.TrySet();
			});
	}
	// All requests are under way before the first wait. If the second of three answers first, its
	// result is kept until the loop gets there.
	for (const Completion<>& answer : answers) {
		co_await answer.Wait(cancellation);
	}
}

} // namespace critters
