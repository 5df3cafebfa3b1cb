#pragma once

#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/platform/analytics/IAnalytics.h"

namespace velmora {

class HalvexAnalyticsLogger;
class IPlatformIdentification;
class IPlatformLogger;
class IPlatformPlayer;
class IPlatformTelemetry;
class ITrackingTransparency;
struct AnalyticsOptions;

// Sends analytics events for the game and the platform's services. Each event goes to the analytics back end and then
// to all added loggers, in order; if one throws, those after it do not get the event. The player's account id is sent
// as a header of every event. Main thread only.
class Analytics : public Owned, public IAnalytics, public IDisposable {
public:
	Analytics(const AnalyticsOptions& options, IPlatformIdentification& identification,
		std::shared_ptr<ITrackingTransparency> trackingTransparency, IPlatformTelemetry& telemetry,
		const std::shared_ptr<IPlatformLogger>& logger);
	// Uploads pending events.
	void Dispose() override;

	void SendEvent(const std::string& eventId, const Parameters& parameters, bool oneTime) override;
	void SendEvent(const google::protobuf::Message& message, bool oneTime) override;
	void SetIdentifier(const std::string& key, const std::string& value) override;
	void AddLogger(std::shared_ptr<IAnalyticsLogger> loggerInstance) override;
	void RemoveLogger(const std::shared_ptr<IAnalyticsLogger>& loggerInstance) override;
	void TriggerAllEventsUpload() override;
	void AddTrackingConsentListener(std::function<void(bool)> consentBlock) override;

	bool isInitialized() const override { return true; }

private:
	std::string ApplicationIdOf(const AnalyticsOptions& options, const IPlatformIdentification& identification) const;
	void SetReservedIdentifiers(const std::shared_ptr<IPlatformPlayer>& player);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<ITrackingTransparency> trackingTransparency;
	const std::shared_ptr<HalvexAnalyticsLogger> halvex;
	OrderedSet<std::shared_ptr<IAnalyticsLogger>> loggers;
	Disposables disposables;
};

} // namespace velmora
