#pragma once

#include "base/Owned.h"
#include "engine/tasks/Cancellation.h"
#include "game/requests/IClient.h"

#include <memory>

class DataPersistenceService;
class PlayerStorage;
struct AreaIndex;

// Tells how far the player has come according to the save, for those who must not trust the cache.
class PlayerClient : public Owned, public IClient {
public:
	explicit PlayerClient(DataPersistenceService& dataService) : dataService(dataService) {}

	Task<> Initialize(CancellationToken cancellation) override;
	const AreaIndex& achievedStage() const;

private:
	DataPersistenceService& dataService;
	std::shared_ptr<PlayerStorage> playerStorage;
};
