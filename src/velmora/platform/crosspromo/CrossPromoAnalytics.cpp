#include "velmora/platform/crosspromo/CrossPromoAnalytics.h"

namespace velmora::CrossPromo {

void CrossPromoAnalytics::Send(const std::string& eventName, const AnalyticsParameters& parameters) const {
	if (analytics) analytics->SendEvent(eventName, parameters);
}

void CrossPromoAnalytics::Send(
	const std::string& eventName, const DeepLinks::CrossPromoClickLink& link, const AnalyticsParameters& more) const {
	AnalyticsParameters parameters{{"click_link_id", OrUnknown(link.id)}, {"campaign_id", OrUnknown(link.campaignId)}};
	for (const auto& [key, value] : more) parameters.Set(key, value);
	Send(eventName, parameters);
}

std::string OrUnknown(const std::string& id) { return id.empty() ? "unknown" : id; }

LogFields FieldsOf(const DeepLinks::CrossPromoClickLink& link, LogFields more) {
	more["click_link_id"] = OrUnknown(link.id);
	more["campaign_id"] = OrUnknown(link.campaignId);
	return more;
}

} // namespace velmora::CrossPromo
