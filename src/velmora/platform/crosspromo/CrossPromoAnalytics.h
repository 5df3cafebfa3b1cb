#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/LogFields.h"
#include "velmora/platform/deeplinks/DeepLinkRecords.h"

namespace velmora::CrossPromo {

namespace AnalyticsEvents {
inline constexpr char CrossPromoTriggered[] = "cross-promo:triggered";
inline constexpr char PopupDelivered[] = "cross-promo:popup-delivered";
inline constexpr char PopupClicked[] = "cross-promo:popup-clicked";
inline constexpr char CrossPromoView[] = "cross-promo:view";
inline constexpr char CrossPromoViewFailed[] = "cross-promo:view-failed";
inline constexpr char CrossPromoClick[] = "cross-promo:click";
} // namespace AnalyticsEvents

// Sends the analytics events of cross-promotion. Does nothing when analytics is off.
class CrossPromoAnalytics {
public:
	explicit CrossPromoAnalytics(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}

	void Send(const std::string& eventName, const AnalyticsParameters& parameters) const;
	// Adds the ids of the link and its campaign before the other parameters.
	void Send(const std::string& eventName, const DeepLinks::CrossPromoClickLink& link,
		const AnalyticsParameters& more) const;

private:
	std::shared_ptr<IAnalytics> analytics;
};

// Returns "unknown" for an empty id, for logs and events.
std::string OrUnknown(const std::string& id);
// Log fields with the ids of the link and its campaign.
LogFields FieldsOf(const DeepLinks::CrossPromoClickLink& link, LogFields more = {});

} // namespace velmora::CrossPromo
