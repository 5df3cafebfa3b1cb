#pragma once

#include "platform/telemetry/IPlatformMetrics.h"

namespace Velmora {

class IPlatformTelemetry {
public:
	virtual ~IPlatformTelemetry() = default;
	virtual IPlatformMetrics& metrics() = 0;
};

} // namespace Velmora
