/*
 * Forwards ShowRewarded to the wrapped object, then triggers its own adWatched event whatever the
 * result and logs an error for NotDisplayed.
 */
#include "game/ads/BlockingAdsWrapper.h"

#include "game/logging/AppLogger.h"

namespace critters {

Task<RewardedAdsResult> BlockingAdsWrapper::ShowRewarded(std::string tag) {
	const RewardedAdsResult result = co_await wrapped->ShowRewarded(tag);
	adWatched.Trigger();
	if (result == RewardedAdsResult::NotDisplayed) AppLogger::Error("Failed to load Ad", "ShowRewarded");
	co_return result;
}

} // namespace critters
