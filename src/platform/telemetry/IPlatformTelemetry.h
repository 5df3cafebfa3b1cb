#pragma once

#include "platform/telemetry/IPlatformMetrics.h"

namespace Velmora {

class TelemetryOptions;

// The way to the measurements that services make of themselves.
class IPlatformTelemetry {
public:
	virtual ~IPlatformTelemetry() = default;
	virtual IPlatformMetrics& metrics() = 0;
	// Changes count from the next flush on.
	virtual TelemetryOptions& options() = 0;
	// The session is not drawn again: a higher rate can only add it to the sampled ones, a lower one only drop it.
	virtual void UpdateSamplingRate(double samplingRate) = 0;
};

} // namespace Velmora
