#include "game/requests/BackendBroker.h"

#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/InventoryStorage.h"
#include "game/save/RosterStorage.h"

Task<> BackendBroker::StartAsync(CancellationToken token) {
	co_await dataService.UntilReady(token);
	const auto inventory = dataService.Load<InventoryStorage>();
	// After the clock was set back, nothing would otherwise refill until the old date has come round again.
	for (auto& [type, ticks] : inventory->lastClaimedTimes) ticks = std::min(ticks, AppDateTime::UtcNow().ticks());
	SetWallet(inventory);
	SetRoster(dataService.Load<RosterStorage>());
	ClaimFreeCurrencies();
}
