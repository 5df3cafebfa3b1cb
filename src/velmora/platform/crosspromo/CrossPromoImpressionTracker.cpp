#include "velmora/platform/crosspromo/CrossPromoImpressionTracker.h"

#include "velmora/platform/crosspromo/WebUrl.h"

namespace velmora::CrossPromo {

namespace {

constexpr PlatformNetworkingOptions ViewOptions{.requestTimeoutInSeconds = CrossPromoImpressionTracker::TimeoutSeconds,
	.exponentialBackoffMaxAttempts = CrossPromoImpressionTracker::MaxRetries + 1,
	.maxRetryIntervalInSeconds = 2};

} // namespace

CrossPromoImpressionTracker::CrossPromoImpressionTracker(std::shared_ptr<IPlatformNetworkingInternal> networking,
	std::shared_ptr<IPlatformLogger> logger, CrossPromoAnalytics analytics)
	: networking(std::move(networking)), logger(std::move(logger)), analytics(std::move(analytics)) {}

Task<> CrossPromoImpressionTracker::TrackImpressionAsync(DeepLinks::CrossPromoClickLink clickLink) {
	const std::string& url = clickLink.mmpViewUrl;
	if (url.empty())
		co_return logger->LogWarning("TrackImpressionAsync called with empty MMPViewUrl", FieldsOf(clickLink));

	analytics.Send(
		AnalyticsEvents::CrossPromoView, clickLink, {{"target_tenant_id", OrUnknown(clickLink.targetTenantId)}});
	logger->LogDebug("Tracking impression for campaign " + OrUnknown(clickLink.campaignId),
		FieldsOf(clickLink, {{"mmp_view_url", url}}));
	try {
		ReportResponse(
			clickLink, co_await networking->SendRequestAsync<JsonValue>(HTTPMethod::Get, WebUrl(url), ViewOptions));
	} catch (const Cancelled&) {
		logger->LogDebug("Impression tracking was cancelled", FieldsOf(clickLink));
		throw;
	} catch (const Exception& failure) {
		logger->LogError("Impression tracking failed with exception: " + failure.message(),
			FieldsOf(clickLink, {{"mmp_view_url", url}, {"error", failure.message()}}));
		analytics.Send(AnalyticsEvents::CrossPromoViewFailed, clickLink, {{"error", failure.message()}});
	}
}

void CrossPromoImpressionTracker::ReportResponse(
	const DeepLinks::CrossPromoClickLink& clickLink, const RawNetworkResponse& response) {
	LogFields fields = FieldsOf(clickLink, {{"status_code", response.statusCode}});
	if (!response.error) return logger->LogDebug("Impression tracked successfully", fields);

	const std::string error = response.error->message.empty() ? "Unknown error" : response.error->message;
	fields["error"] = error;
	logger->LogError("Impression tracking failed: " + error, fields);
	analytics.Send(AnalyticsEvents::CrossPromoViewFailed, clickLink, {{"error", error}});
}

} // namespace velmora::CrossPromo
