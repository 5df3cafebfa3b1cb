#include "game/requests/BackendBroker.h"

#include "game/save/DataPersistenceService.h"
#include "game/save/InventoryStorage.h"
#include "game/save/RosterStorage.h"

Task<> BackendBroker::StartAsync(CancellationToken token) {
	co_await dataService.UntilReady(token);
	SetWallet(dataService.Load<InventoryStorage>());
	SetRoster(dataService.Load<RosterStorage>());
	ClaimFreeCurrencies();
}
