#include "game/player/RegisterPlayer.h"

#include "engine/injection/Container.h"
#include "game/player/PlayerCache.h"

void RegisterPlayer(Scope& scope) { scope.Singleton<PlayerCache>().As<IPlayerCacheWriter, IPlayerCacheReader>(); }
