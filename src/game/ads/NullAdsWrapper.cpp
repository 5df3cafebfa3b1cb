/*
 * Completes its calls without any advertisement service: both methods log a warning, and
 * ShowRewarded triggers adWatched before it returns DisplayedWithSuccess.
 */
#include "game/ads/NullAdsWrapper.h"

#include "game/logging/AppLogger.h"

namespace critters {

namespace {

void Warn(const char* caller) { AppLogger::Warn("Using NullAdsWrapper", caller); }

} // namespace

Task<> NullAdsWrapper::Init(std::string, std::shared_ptr<IAnalytics>) {
	Warn("Init");
	co_return;
}

Task<RewardedAdsResult> NullAdsWrapper::ShowRewarded(std::string) {
	Warn("ShowRewarded");
	adWatched.Trigger();
	co_return RewardedAdsResult::DisplayedWithSuccess;
}

} // namespace critters
