#pragma once

#include "velmora/engine/phone/TelemetrySource.h"
#include "velmora/platform/telemetry/PlatformMetrics.h"

namespace velmora::Telemetry {

// Allows the phone's native libraries to record values in the platform's registry, from any thread. Invalid tags and
// unknown instruments are logged; only creating a conflicting instrument throws.
class TelemetryBinding : public ITelemetryObserver {
public:
	TelemetryBinding(std::shared_ptr<PlatformMetrics> metrics, std::shared_ptr<IPlatformLogger> logger)
		: metrics(std::move(metrics)), logger(std::move(logger)) {}

	std::string CreateCounter(const std::string& name, const std::string& description, const std::string& unit,
		const std::string& tags) override;
	std::string CreateGauge(const std::string& name, const std::string& description, const std::string& unit,
		const std::string& tags) override;
	std::string CreateHistogram(const std::string& name, const std::string& description, const std::string& unit,
		const std::string& tags, const std::string& bounds) override;
	void AddCounter(const std::string& name, std::int32_t value, const std::string& tags) override;
	void SetGauge(const std::string& name, std::int32_t value, const std::string& tags) override;
	void ObserveHistogram(const std::string& name, double value, const std::string& tags) override;

private:
	template<class T>
	T Deserialize(const std::string& json) const;
	template<class Interface>
	std::shared_ptr<Interface> Find(const std::string& name, const char* kind, const char* interfaceName) const;

	const std::shared_ptr<PlatformMetrics> metrics;
	const std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora::Telemetry
