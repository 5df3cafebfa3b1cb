#include "game/newgame/RegisterNewGame.h"

#include "engine/injection/Container.h"
#include "game/newgame/NewGameService.h"
#include "game/newgame/OfflineNewGameClient.h"

namespace critters {

void RegisterNewGame(Scope& scope) {
	scope.Singleton<NewGameService>();
	scope.Singleton<OfflineNewGameClient>().As<INewGameClient, IClient>();
}

} // namespace critters
