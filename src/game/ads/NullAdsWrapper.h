#pragma once

#include "game/ads/IAdsWrapper.h"

// Stands in while advertisements are switched off: the player gets every reward without one.
class NullAdsWrapper : public Owned, public IAdsWrapper {
public:
	Task<> Init(std::string userId, std::shared_ptr<Velmora::IAnalytics> analytics) override;
	void OnAppPause(bool) override {}
	Task<RewardedAdsResult> ShowRewarded(std::string tag) override;
	IEventBinder<>& onAdWatched() override { return adWatched; }
	bool HasConsent() override { return false; }

private:
	BindableEvent<> adWatched;
};
