#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "game/wallet/ItemType.h"

namespace critters {

enum class ApplicationState : std::int32_t;
class Economy;
class IBrokerWriter;
class IWalletClient;
class IWalletReader;

// Refills charms and dungeon tickets in the displayed wallet. Each currency has a timer that runs while its amount is
// below the free limit. The save needs no timer, since the backend's broker calculates what is due on each access.
class WalletService : public BaseService, public IInitializableFeature {
public:
	WalletService(ServiceContext& context, const Economy& economy, IBrokerWriter& broker, IWalletReader& walletCache,
		IWalletClient& client)
		: BaseService("WalletService", context),
		  economy(economy),
		  broker(broker),
		  walletCache(walletCache),
		  client(client) {}

	void Initialize() override;
	// Stops all timers, claims what is due and restarts them.
	void ResetCounters();

private:
	void OnAppStateChanged(ApplicationState state);
	void OnTimedCurrencyChanged(std::int64_t amount, ItemType currency);
	Task<> ClaimNextFreeCurrency(ItemType currency, CancellationToken cancellation);
	void StopTimers();

	const Economy& economy;
	IBrokerWriter& broker;
	IWalletReader& walletCache;
	IWalletClient& client;
	OrderedMap<ItemType, CancellationSource> claimTokenSources; // only of the running timers
};

} // namespace critters
