/*
 * Registers the breeding client, a single instance that serves both of its interfaces, and the
 * service that uses it.
 */
#include "game/breeding/RegisterBreeding.h"

#include "game/breeding/BreedingService.h"
#include "game/breeding/OfflineBreedingClient.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterBreeding(Scope& scope) {
	scope.Singleton<OfflineBreedingClient>().As<IBreedingClient, IClient>();
	scope.Singleton<BreedingService>();
}

} // namespace critters
