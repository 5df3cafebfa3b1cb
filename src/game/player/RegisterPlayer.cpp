#include "game/player/RegisterPlayer.h"

#include "game/player/IPlayerCacheReader.h"
#include "game/player/IPlayerCacheWriter.h"
#include "game/player/PlayerCache.h"
#include "game/player/PlayerClient.h"
#include "game/requests/IClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterPlayer(Scope& scope) {
	scope.Singleton<PlayerCache>().As<IPlayerCacheWriter, IPlayerCacheReader>();
	scope.Singleton<PlayerClient>().AlsoAs<IClient>();
}

} // namespace critters
