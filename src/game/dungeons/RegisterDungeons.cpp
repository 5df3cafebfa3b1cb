#include "game/dungeons/RegisterDungeons.h"

#include "game/campaign/IProgressHandler.h"
#include "game/dungeons/DungeonCache.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/DungeonsClient.h"
#include "game/dungeons/IDungeonClient.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/dungeons/WaveRewardDrafter.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterDungeons(Scope& scope) {
	scope.Singleton<DungeonCache>().As<IDungeonReader, IDungeonWriter>();
	scope.Singleton<WaveRewardDrafter>();
	scope.Singleton<DungeonsClient>().As<IDungeonClient, IClient, IProgressHandler>();
	scope.Singleton<DungeonService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
