#include "game/rewards/RegisterRewards.h"

#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewarderService.h"

void RegisterRewards(Scope& scope) {
	scope.Singleton<RewarderService>().As<IRewarderService>();
	scope.Singleton<RewardApplier>().AlsoAs<IAsyncStartHook>();
}
