#pragma once

#include "game/ads/IAdsWrapper.h"

namespace critters {

// Wraps another IAdsWrapper, and logs a warning if no advertisement could be shown.
class BlockingAdsWrapper : public Owned, public IAdsWrapper {
public:
	explicit BlockingAdsWrapper(std::shared_ptr<IAdsWrapper> wrapped) : wrapped(std::move(wrapped)) {}

	Task<> Init(std::string userId, std::shared_ptr<IAnalytics> analytics) override {
		return wrapped->Init(std::move(userId), std::move(analytics));
	}
	void OnAppPause(bool isPaused) override { wrapped->OnAppPause(isPaused); }
	Task<RewardedAdsResult> ShowRewarded(std::string tag) override;
	IEventBinder<>& onAdWatched() override { return adWatched; }
	void Dispose() override { wrapped->Dispose(); }

private:
	const std::shared_ptr<IAdsWrapper> wrapped;
	BindableEvent<> adWatched;
};

} // namespace critters
