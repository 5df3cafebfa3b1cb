#include "game/campaign/RegisterCampaign.h"

#include "game/campaign/gameplay/BattleGenerator.h"
#include "game/campaign/gameplay/GameplayCache.h"
#include "game/campaign/gameplay/GameplayService.h"
#include "game/campaign/gameplay/IGameplayClient.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayService.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/gameplay/OfflineGameplayClient.h"
#include "game/campaign/gameplay/ScriptedCaptures.h"
#include "game/requests/IClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterCampaign(Scope& scope) {
	scope.Singleton<GameplayCache>().As<IGameplayReader, IGameplayEventTrigger, IGameplayWriter>();
	scope.Singleton<ScriptedCaptures>();
	scope.Singleton<BattleGenerator>();
	scope.Singleton<OfflineGameplayClient>().As<IGameplayClient, IClient>();
	scope.Singleton<GameplayService>().AlsoAs<IGameplayService>();
}

} // namespace critters
