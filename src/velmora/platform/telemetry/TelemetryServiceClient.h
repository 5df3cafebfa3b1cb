#pragma once

#include "velmora/platform/core/Callback.h"
#include "velmora/platform/telemetry/CollectorResponse.h"
#include "velmora/platform/telemetry/MetricRecords.h"

namespace velmora {
class IPlatformNetworking;
}

namespace velmora::Telemetry {

// Sends metrics to the collector. Thread-safe. Data that cannot be delivered after the HTTP client's retries is lost.
class TelemetryServiceClient {
public:
	explicit TelemetryServiceClient(std::shared_ptr<IPlatformNetworking> networking);

	void SendFlush(
		const TelemetryServiceRequestBody& body, Callback<ErrorResponse> onFail = {}, Callback<> onSuccess = {}) const;

private:
	const std::shared_ptr<IPlatformNetworking> networking;
	const std::string openTelemetryUrl;
};

} // namespace velmora::Telemetry
