#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/crosspromo/CrossPromoAnalytics.h"

namespace velmora::CrossPromo {

// Reports that a click link was viewed, to analytics and to the measurement partner's (MMP) view URL. Failures are
// logged and reported to analytics; only a cancellation reaches the caller.
class CrossPromoImpressionTracker : public Owned {
public:
	static constexpr std::int32_t TimeoutSeconds = 5;
	static constexpr std::int32_t MaxRetries = 2;

	CrossPromoImpressionTracker(std::shared_ptr<IPlatformNetworkingInternal> networking,
		std::shared_ptr<IPlatformLogger> logger, CrossPromoAnalytics analytics);

	Task<> TrackImpressionAsync(DeepLinks::CrossPromoClickLink clickLink);

private:
	void ReportResponse(const DeepLinks::CrossPromoClickLink& clickLink, const RawNetworkResponse& response);

	std::shared_ptr<IPlatformNetworkingInternal> networking;
	std::shared_ptr<IPlatformLogger> logger;
	CrossPromoAnalytics analytics;
};

} // namespace velmora::CrossPromo
