/*
 * Binds the feature classes to the interfaces through which the rest of the game uses them. The
 * caches serve a reader and a writer interface from one singleton, so what is written through one
 * is seen through the other.
 */
#include "game/features/RegisterFeatures.h"

#include "game/features/FeaturesUnlockCache.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IFeaturesUnlockClient.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/features/IFeaturesUnlockWriter.h"
#include "game/features/IUIStateReader.h"
#include "game/features/IUIStateWriter.h"
#include "game/features/OfflineFeaturesUnlockClient.h"
#include "game/features/UIStateCache.h"
#include "game/requests/IClient.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

void RegisterFeatures(Scope& scope) {
	scope.Singleton<UIStateCache>().As<IUIStateReader, IUIStateWriter>();
	scope.Singleton<FeaturesUnlockCache>().As<IFeaturesUnlockReader, IFeaturesUnlockWriter>();
	// Also bound as IClient, the interface whose Initialize loads the storage.
	scope.Singleton<OfflineFeaturesUnlockClient>().As<IFeaturesUnlockClient, IClient>();
	scope.Singleton<FeaturesUnlockService>().AlsoAs<IInitializableFeature>();
}

} // namespace critters
