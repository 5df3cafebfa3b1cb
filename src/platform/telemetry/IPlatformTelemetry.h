#pragma once

#include "platform/telemetry/IPlatformMetrics.h"

namespace Velmora {

// The way to the measurements that services make of themselves.
class IPlatformTelemetry {
public:
	virtual ~IPlatformTelemetry() = default;
	virtual IPlatformMetrics& metrics() = 0;
};

} // namespace Velmora
