#include "velmora/platform/economy/InitializeEconomy.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/core/RetryTimer.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"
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

// Starts the wallet, then the store, which pays from the wallet's balance. What could not start is tried again.
class EconomyStarter : public Owned, public IDisposable {
public:
	explicit EconomyStarter(const PlatformBuild& build)
		: wallet(std::static_pointer_cast<IWalletInternal>(build.platform->wallet)),
		  store(std::static_pointer_cast<IStoreInternal>(build.platform->store)),
		  walletOptions(build.options.wallet),
		  storeOptions(build.options.store),
		  accountManager(build.accountManager()) {
		disposables.Add({accountManager->onAuthenticated().Bind(this, [this] { Start().Forget(); }),
			accountManager->onFailedToAuthenticate().Bind(this, &EconomyStarter::TellWhy)});
	}

	// Only what has not started yet, since account switches are authentications too.
	Task<> Start() {
		if (isStarting || (wallet && accountManager->authenticationStatus() != AuthenticationStatus::Authenticated))
			co_return;
		isStarting = true;
		const ScopeExit end([this] { isStarting = false; });
		if (wallet && !wallet->isInitialized()) co_await StartWallet();
		if (store && !store->isInitialized()) co_await StartStore();
		const bool isMissing = CanStillStart(wallet, &PlatformServiceHosts::walletHost) ||
			CanStillStart(store, &PlatformServiceHosts::storeHost);
		isMissing ? retry->OnFailure() : retry->OnSuccess();
	}

	void Dispose() override {
		disposables.Dispose();
		retry->Dispose();
		lifetime.Cancel();
	}

private:
	static bool CanStillStart(const auto& service, std::string PlatformServiceHosts::* host) {
		return service && !service->isInitialized() && !PlatformServiceHosts::UrlFromSettings(host).empty();
	}

	void TellWhy(const PlatformAccountError& error) const {
		if (!wallet) return; // the store alone does not wait for the sign-in
		if (!wallet->isInitialized())
			Answer(walletOptions->initialized, wallet, WalletError{WalletErrorType::NotInitialized, error.message});
		if (store && !store->isInitialized())
			Answer(storeOptions->storeInitialized, nullptr, Error(StoreErrors::NotInitialized.code(), error.message));
	}

	Task<> StartWallet() {
		const Completion<> ended;
		wallet->Initialize({[ended, tell = walletOptions->initialized](const auto& wallet, const auto& error) {
			ended.TrySet();
			Answer(tell, wallet, error);
		}});
		co_await ended.Wait(lifetime.token());
	}

	Task<> StartStore() {
		const Completion<> ended;
		StoreOptions options = *storeOptions;
		if (wallet && !options.charger) options.charger = wallet->currencyCharger();
		if (wallet && !options.currencyConverter) options.currencyConverter = wallet->currencyConverter();
		options.storeInitialized = [ended, tell = storeOptions->storeInitialized](
									   const auto& store, const auto& error) {
			ended.TrySet();
			Answer(tell, store, error);
		};
		store->Initialize(options);
		co_await ended.Wait(lifetime.token());
	}

	const std::shared_ptr<IWalletInternal> wallet;
	const std::shared_ptr<IStoreInternal> store;
	const std::shared_ptr<const WalletOptions> walletOptions;
	const std::shared_ptr<const StoreOptions> storeOptions;
	const std::shared_ptr<IPlatformAccountManagerInternal> accountManager;
	const std::shared_ptr<RetryTimer> retry = Make<RetryTimer>(WhileAlive(this, [this] { Start().Forget(); }));
	Disposables disposables;
	CancellationSource lifetime;
	bool isStarting = false;
};

} // namespace

void InitializeEconomy(PlatformBuild& build) {
	VelmoraPlatform& built = *build.platform;
	if (!built.wallet && !built.store) return;
	if (built.wallet && built.store) WarnOfOwnAdapters(*build.options.store, *build.ChildLogger());
	const auto starter = Make<EconomyStarter>(build);
	built.endings.others.Add(starter);
	starter->Start().Forget();
}

} // namespace velmora
