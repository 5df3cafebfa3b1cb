#include "game/requests/BackendBroker.h"

#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/RosterStorage.h"

namespace critters {

Task<> BackendBroker::StartAsync(CancellationToken token) {
	co_await dataService.UntilReady(token);
	const auto inventory = dataService.Load<InventoryStorage>();
	// If the device's clock was set back, currencies would otherwise not refill until the old time is reached again.
	for (auto& [type, ticks] : inventory->lastClaimedTimes) ticks = std::min(ticks, AppDateTime::UtcNow().ticks());
	SetWallet(inventory);
	SetRoster(dataService.Load<RosterStorage>());
	ClaimFreeCurrencies();
}

} // namespace critters
