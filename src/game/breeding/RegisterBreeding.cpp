#include "game/breeding/RegisterBreeding.h"

#include "engine/injection/Container.h"
#include "game/breeding/BreedingService.h"
#include "game/breeding/OfflineBreedingClient.h"

namespace critters {

void RegisterBreeding(Scope& scope) {
	scope.Singleton<OfflineBreedingClient>().As<IBreedingClient, IClient>();
	scope.Singleton<BreedingService>();
}

} // namespace critters
