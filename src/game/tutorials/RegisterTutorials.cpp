/*
 * Registers the tutorial cache, the offline client and the service as singletons. Reader and
 * writer interfaces lead to the same cache, so a step set through one is visible through the
 * other.
 */
#include "game/tutorials/RegisterTutorials.h"

#include "game/requests/IClient.h"
#include "game/tutorials/ITutorialClient.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/ITutorialWriter.h"
#include "game/tutorials/OfflineTutorialClient.h"
#include "game/tutorials/TutorialCache.h"
#include "game/tutorials/TutorialService.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterTutorials(Scope& scope) {
	scope.Singleton<TutorialCache>().As<ITutorialReader, ITutorialWriter>();
	scope.Singleton<OfflineTutorialClient>().As<ITutorialClient, IClient>();
	scope.Singleton<TutorialService>();
}

} // namespace critters
