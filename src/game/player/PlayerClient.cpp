#include "game/player/PlayerClient.h"

#include "game/campaign/AreaIndex.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

Task<> PlayerClient::Initialize(CancellationToken cancellation) {
	co_await dataService.UntilReady(cancellation);
	playerStorage = dataService.Load<PlayerStorage>();
}

const AreaIndex& PlayerClient::achievedStage() const { return playerStorage->highestAchievedStage; }

} // namespace critters
