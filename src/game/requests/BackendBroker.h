#pragma once

#include "engine/Container.h"
#include "engine/Task.h"
#include "game/requests/BaseBroker.h"

class DataPersistenceService;

// Changes the save. Backend clients ask for it by its class and use it once the save is ready.
class BackendBroker : public BaseBroker, public IAsyncStartable {
public:
	BackendBroker(const Economy& economy, DataPersistenceService& dataService)
		: BaseBroker("backend", economy, nullptr), dataService(dataService) {}

	Task<> StartAsync(CancellationToken token) override;

private:
	DataPersistenceService& dataService;
};
