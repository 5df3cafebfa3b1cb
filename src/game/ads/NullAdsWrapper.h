#pragma once

#include "game/ads/IAdsWrapper.h"

namespace critters {

// Used while advertisements are disabled: the player gets every reward without watching one.
class NullAdsWrapper : public Owned, public IAdsWrapper {
public:
	Task<> Init(std::string userId, std::shared_ptr<IAnalytics> analytics) override;
	void OnAppPause(bool) override {}
	Task<RewardedAdsResult> ShowRewarded(std::string tag) override;
	IEventBinder<>& onAdWatched() override { return adWatched; }

private:
	BindableEvent<> adWatched;
};

} // namespace critters
