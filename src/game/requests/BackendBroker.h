#pragma once

#include "game/requests/BaseBroker.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

class DataPersistenceService;

// The broker for backend clients: it changes the save. Request it by its class, and use it after the save is ready.
class BackendBroker : public BaseBroker, public IAsyncStartHook {
public:
	BackendBroker(const Economy& economy, DataPersistenceService& dataService)
		: BaseBroker("backend", economy, nullptr), dataService(dataService) {}

	Task<> StartAsync(CancellationToken token) override;

private:
	DataPersistenceService& dataService;
};

} // namespace critters
