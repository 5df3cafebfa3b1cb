#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora {

class IAnalyticsSender;
class IPlatformIdentification;
class IPlatformTelemetry;

// Passes events to the device's analytics back end, which stores and uploads them, and exports the session lengths that
// it reports as a metric. Exceptions of the back end reach the caller.
class HalvexAnalyticsLogger : public IAnalyticsLogger, public IDisposable {
public:
	// Starts the back end.
	HalvexAnalyticsLogger(const IPlatformIdentification& identification, IPlatformTelemetry& telemetry,
		const std::string& applicationId, bool isDebugBuild, const std::string& legacyApplicationId);
	~HalvexAnalyticsLogger() override { Dispose(); }
	void Dispose() override { sessionLengths->Dispose(); }

	void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool oneTime) override;
	// Sets a header that is sent with every later event.
	void SetHeaderModifier(const std::string& key, const std::string& value);
	void TriggerAllEventsUpload();

private:
	const std::shared_ptr<IAnalyticsSender> backEnd;
	std::shared_ptr<IDisposable> sessionLengths;
};

} // namespace velmora
