/*
 * Posts metrics as JSON to the collector and reports the response through one of two optional
 * callbacks. The host's URL is read once, in the constructor.
 */
#include "velmora/platform/telemetry/TelemetryServiceClient.h"

#include "velmora/platform/core/networking/IPlatformNetworking.h"
#include "velmora/platform/core/networking/PlatformServiceHosts.h"

namespace velmora::Telemetry {

constexpr const char* MetricsEndpoint = "v1/metrics";

TelemetryServiceClient::TelemetryServiceClient(std::shared_ptr<IPlatformNetworking> networking)
	: networking(std::move(networking)),
	  openTelemetryUrl(PlatformServiceHosts::UrlFromSettings(&PlatformServiceHosts::telemetryHost)) {}

void TelemetryServiceClient::SendFlush(
	const TelemetryServiceRequestBody& body, Callback<ErrorResponse> onFail, Callback<> onSuccess) const {
	IPlatformNetworking::Callback<TelemetryResponse> receiver;
	// Without callbacks the receiver stays empty and the outcome is not reported. Otherwise both
	// are copied into it, since the response may arrive after SendFlush has returned.
	if (onFail || onSuccess)
		receiver = [onFail, onSuccess](IPlatformNetworkResponse<TelemetryResponse>& response) {
			if (response.error) return Answer(onFail, {response.statusCode, response.error->message});
			Answer(onSuccess);
		};
	networking->SendRequest<TelemetryResponse>(HTTPMethod::Post, openTelemetryUrl + "/" + MetricsEndpoint, {}, body, {},
		{{"Content-Type", "application/json"}}, std::move(receiver));
}

} // namespace velmora::Telemetry
