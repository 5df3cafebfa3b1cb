/*
 * Registers the roster's cache, client and services as singletons in a scope. The cache and the
 * client are also bound to their interfaces, so that users can depend on those alone.
 */
#include "game/roster/RegisterRoster.h"

#include "game/roster/CharacterService.h"
#include "game/roster/OfflineRosterClient.h"
#include "game/roster/RosterCache.h"
#include "game/roster/RosterService.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterRoster(Scope& scope) {
	scope.Singleton<RosterCache>().As<IRosterWriter, IRosterReader, IPartyProvider>();
	scope.Singleton<OfflineRosterClient>().As<ICharacterClient, IClient>();
	scope.Singleton<RosterService>();
	scope.Singleton<CharacterService>();
}

} // namespace critters
