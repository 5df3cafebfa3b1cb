#include "velmora/platform/economy/InitializeEconomy.h"

#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/store/IStore.h"
#include "velmora/platform/wallet/IWallet.h"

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

void StartStore(IVelmoraPlatform& platform, const PlatformBuildOptions& options) {
	if (!platform.store || platform.store->isInitialized()) return;
	StoreOptions storeOptions = *options.store;
	if (const auto wallet = std::static_pointer_cast<IWalletInternal>(platform.wallet)) {
		if (!storeOptions.charger) storeOptions.charger = wallet->currencyCharger();
		if (!storeOptions.currencyConverter) storeOptions.currencyConverter = wallet->currencyConverter();
	}
	static_cast<IStoreInternal&>(*platform.store).Initialize(storeOptions);
}

// The store pays from the wallet's balance, so it starts when the wallet has answered.
void StartWalletAndStore(const std::shared_ptr<IVelmoraPlatform>& platform, const PlatformBuildOptions& options) {
	if (platform->wallet->isInitialized()) return StartStore(*platform, options);
	WalletOptions walletOptions = *options.wallet;
	walletOptions.initialized = [weak = std::weak_ptr(platform), options](const auto& wallet, const auto& error) {
		if (const auto platform = weak.lock()) StartStore(*platform, options);
		if (options.wallet->initialized) options.wallet->initialized(wallet, error);
	};
	static_cast<IWalletInternal&>(*platform->wallet).Initialize(walletOptions);
}

} // namespace

void InitializeEconomy(PlatformBuild& build) {
	VelmoraPlatform& built = *build.platform;
	if (!built.wallet) return StartStore(built, build.options);
	if (built.store) WarnOfOwnAdapters(*build.options.store, *build.ChildLogger());
	if (build.authentication->isAuthenticated()) return StartWalletAndStore(build.platform, build.options);
	// Account switches are authentications too: they start only what has not started yet, and may fail.
	build.authentication->Add([options = build.options](const auto& platform, const auto& result) {
		if (!result.error) return StartWalletAndStore(platform, options);
		const auto& initialized = options.wallet->initialized;
		if (initialized && !platform->wallet->isInitialized())
			initialized(platform->wallet, WalletError{WalletErrorType::NotInitialized, result.error->message});
	});
}

} // namespace velmora
