#pragma once

#include "game/requests/IClient.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/tasks/Cancellation.h"

#include <memory>

namespace critters {

class DataPersistenceService;
class PlayerStorage;
struct AreaIndex;

// Reads the player's progress from the save, for backend code that must not rely on the cache.
class PlayerClient : public Owned, public IClient {
public:
	explicit PlayerClient(DataPersistenceService& dataService) : dataService(dataService) {}

	Task<> Initialize(CancellationToken cancellation) override;
	const AreaIndex& achievedStage() const;

private:
	DataPersistenceService& dataService;
	std::shared_ptr<PlayerStorage> playerStorage;
};

} // namespace critters
