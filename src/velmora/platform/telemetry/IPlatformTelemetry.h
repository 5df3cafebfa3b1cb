#pragma once

#include "velmora/platform/telemetry/IPlatformMetrics.h"

namespace velmora {

class TelemetryOptions;

// Access to telemetry, by which the services measure themselves.
class IPlatformTelemetry {
public:
	virtual ~IPlatformTelemetry() = default;
	virtual IPlatformMetrics& metrics() = 0;
	// Changes take effect at the next flush.
	virtual TelemetryOptions& options() = 0;
	// Whether this session is sampled follows from one random number, drawn at the start. So a higher rate can only
	// include it, and a lower rate only exclude it.
	virtual void UpdateSamplingRate(double samplingRate) = 0;
};

} // namespace velmora
