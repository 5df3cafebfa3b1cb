#include "game/debug/RegisterDebug.h"

#include "game/debug/AppCheatsContainer.h"
#include "game/debug/BadgesCheatsContainer.h"
#include "game/debug/CheatsInitializer.h"
#include "game/debug/CrittersCheatsContainer.h"
#include "game/debug/FeaturesCheatsContainer.h"
#include "game/debug/GameplayCheatsContainer.h"
#include "game/debug/InventoryCheatsContainer.h"

void RegisterDebug(Scope& scope) {
	scope.Singleton<CheatServices>();
	scope.Singleton<AppCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<BadgesCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<CrittersCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<FeaturesCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<GameplayCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<InventoryCheatsContainer>().As<IDebugContainer, IAsyncStartable>();
	scope.Singleton<CheatsInitializer>().As<IStartable>();
}
