#include "game/roster/RegisterRoster.h"

#include "engine/injection/Container.h"
#include "game/roster/RosterCache.h"

void RegisterRoster(Scope& scope) { scope.Singleton<RosterCache>().As<IRosterWriter, IRosterReader, IPartyProvider>(); }
