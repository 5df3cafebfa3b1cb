#include "game/rewards/RegisterRewards.h"

#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewarderService.h"
#include "game/rewards/RewardsFactory.h"

namespace critters {

void RegisterRewards(Scope& scope) {
	scope.Singleton<RewardsFactory>();
	scope.Singleton<RewarderService>().AlsoAs<IRewarderService>();
	scope.Singleton<RewardApplier>().AlsoAs<IAsyncStartHook>();
}

} // namespace critters
