/*
 * Adds the wallet to a platform under construction. WithWallet stores the options and registers
 * two steps, and BuildWallet later makes the handler, provider and wallet, which share one
 * prefixed logger.
 */
#include "velmora/engine/Log.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/economy/InitializeEconomy.h"
#include "velmora/platform/wallet/Wallet.h"

namespace velmora {

namespace {

void BuildWallet(PlatformBuild& build) {
	VelmoraPlatform& platform = *build.platform;
	// The provider's analytics sender is made from platform.analytics. Without it, platform.wallet
	// stays unset and the service is not listed as enabled, while the build gets a warning.
	if (!platform.analytics) {
		Log::Warning("WalletOptions was set but not all dependencies are initialized.");
		return build.WarnOfMissing("WithWallet", "WithAnalytics");
	}
	const auto logger = build.ChildLogger()->WithPrefix("[Wallet]");
	const auto provider = Make<WalletProvider>(
		Make<WalletHandler>(build.networking()), WalletAnalyticsSender(platform.analytics, platform.threading), logger);
	platform.wallet = Make<Wallet>(provider, logger);
	build.enabledServices.push_back(PlatformService::Wallet);
}

} // namespace

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithWallet(WalletOptions walletOptions) {
	options.wallet = std::make_shared<WalletOptions>(std::move(walletOptions));
	return AddStep(BuildStep::Wallet, &BuildWallet).AddStep(BuildStep::Economy, &InitializeEconomy);
}

} // namespace velmora
