#pragma once

#include "base/Enum.h"
#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"

#include <string>

namespace Velmora {
class IAnalytics;
}

ENUM(RewardedAdsResult, DisplayedWithSuccess, DisplayedWithNoReward, NotDisplayed);

// Advertisements that the player watches for a reward. Only DisplayedWithSuccess earns it.
class IAdsWrapper {
public:
	virtual ~IAdsWrapper() = default;
	virtual Task<> Init(std::string userId, std::shared_ptr<Velmora::IAnalytics> analytics) = 0;
	virtual void OnAppPause(bool isPaused) = 0;
	// The tag names the place in the game.
	virtual Task<RewardedAdsResult> ShowRewarded(std::string tag) = 0;
	// Raised after every show, however it went.
	virtual IEventBinder<>& onAdWatched() = 0;
	// Whether the player lets advertisers use personal data. Passes the answer on to them.
	virtual bool HasConsent() = 0;
	// Lets go of the device's service, which outlives the run of the game.
	virtual void Dispose() {}
};
