#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "game/wallet/ItemType.h"

class Economy;
class IBrokerWriter;
class IWalletClient;
class IWalletReader;
enum class ApplicationState : std::int32_t;

// Lets charms and dungeon keys refill before the player's eyes. Each of these currencies has one timer while it is
// below its free limit. The save needs none: the backend's broker works out what is due whenever it is asked.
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
	// Stops all timers, claims what is due and starts them again.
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
	OrderedMap<ItemType, CancellationSource> claimTokenSources; // of the timers that run
};
