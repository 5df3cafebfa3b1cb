#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

#include <string>

namespace velmora {
class IAnalytics;
}

namespace critters {

ENUM(RewardedAdsResult, DisplayedWithSuccess, DisplayedWithNoReward, NotDisplayed);

// Rewarded advertisements. Only the result DisplayedWithSuccess earns the reward.
class IAdsWrapper {
public:
	virtual ~IAdsWrapper() = default;
	virtual Task<> Init(std::string userId, std::shared_ptr<IAnalytics> analytics) = 0;
	virtual void OnAppPause(bool isPaused) = 0;
	// The tag identifies the placement in the game.
	virtual Task<RewardedAdsResult> ShowRewarded(std::string tag) = 0;
	// Raised after every call of ShowRewarded, whatever the result.
	virtual IEventBinder<>& onAdWatched() = 0;
	// Removes the listeners from the device's service, which is not restarted with the game.
	virtual void Dispose() {}
};

} // namespace critters
