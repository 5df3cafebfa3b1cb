/*
 * Starts the wallet first and the store after it, because the store borrows the wallet's charger
 * and currency converter wherever the game gave none. Without a wallet, or with a player who is
 * authenticated already, this happens inside the call. Otherwise a handler on the authentication
 * does it at the first success.
 */
#include "platform/economy/InitializeEconomy.h"

#include "platform/builder/PlatformBuild.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/store/IStore.h"
#include "platform/wallet/IWallet.h"

namespace velmora {

namespace {

void WarnOfOwnAdapters(const StoreOptions& options, IPlatformLogger& logger) {
	if (options.charger) {
		logger.LogWarning("Wallet has been enabled, but your game provided a charger through StoreOptions.The charger "
						  "provided through store options will be used instead of the charger from Wallet.");
	}
	if (options.currencyConverter) {
		logger.LogWarning(
			"Wallet has been enabled, but your game provided a currency converter through StoreOptions.The "
			"currency converter provided through store options will be used instead of the currency "
			"converter from Wallet.");
	}
}

void Initialize(IVelmoraPlatform& platform, const PlatformBuildOptions& options) {
	const auto wallet = std::static_pointer_cast<IWalletInternal>(platform.wallet);
	if (wallet) wallet->Initialize(*options.wallet);
	if (!platform.store) return;
	// A copy, so that the wallet's adapters fill the gaps for this start only and the build's
	// options stay as the game set them.
	StoreOptions storeOptions = *options.store;
	if (wallet && !storeOptions.charger) storeOptions.charger = wallet->currencyCharger();
	if (wallet && !storeOptions.currencyConverter) storeOptions.currencyConverter = wallet->currencyConverter();
	static_cast<IStoreInternal&>(*platform.store).Initialize(storeOptions);
}

} // namespace

void InitializeEconomy(PlatformBuild& build) {
	IVelmoraPlatform& built = *build.platform;
	if (built.wallet && built.store) WarnOfOwnAdapters(*build.options.store, *build.ChildLogger());
	if (!built.wallet || build.authentication->isAuthenticated()) return Initialize(built, build.options);
	// Account switches are authentications too, and may fail while the services run.
	const auto isStarted = std::make_shared<bool>(false);
	// The handler may run long after this call has returned, so it holds its own copy of the
	// options and shares the flag instead of referring to the build.
	build.authentication->Add([options = build.options, isStarted](const auto& platform, const auto& result) {
		if (*isStarted) return;
		*isStarted = !result.error;
		if (*isStarted) return Initialize(*platform, options);
		// Each failure before the first success is told to the game, and the handler keeps
		// waiting: a failure followed by a success gives one error and then a normal start.
		if (const auto& initialized = options.wallet->initialized)
			initialized(platform->wallet, WalletError{WalletErrorType::NotInitialized, result.error->message});
	});
}

} // namespace velmora
