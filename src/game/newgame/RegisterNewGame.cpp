/*
 * Registers the service and its offline client, which is also available as INewGameClient and
 * IClient.
 */
#include "game/newgame/RegisterNewGame.h"

#include "game/newgame/NewGameService.h"
#include "game/newgame/OfflineNewGameClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterNewGame(Scope& scope) {
	scope.Singleton<NewGameService>();
	scope.Singleton<OfflineNewGameClient>().As<INewGameClient, IClient>();
}

} // namespace critters
