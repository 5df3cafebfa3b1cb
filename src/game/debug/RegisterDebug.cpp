#include "game/debug/RegisterDebug.h"

#include "game/debug/AppCheatsContainer.h"
#include "game/debug/BadgesCheatsContainer.h"
#include "game/debug/CheatsInitializer.h"
#include "game/debug/CrittersCheatsContainer.h"
#include "game/debug/FeaturesCheatsContainer.h"
#include "game/debug/GameplayCheatsContainer.h"
#include "game/debug/InventoryCheatsContainer.h"

namespace critters {

void RegisterDebug(Scope& scope) {
	scope.Singleton<CheatServices>();
	scope.Singleton<AppCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<BadgesCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<CrittersCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<FeaturesCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<GameplayCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<InventoryCheatsContainer>().As<IDebugContainer, IAsyncStartHook>();
	scope.Singleton<CheatsInitializer>().As<IStartHook>();
}

} // namespace critters
