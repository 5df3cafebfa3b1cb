#pragma once

#include "velmora/platform/core/options/PlatformEnvironment.h"
#include "velmora/platform/device/SystemInfo.h"
#include "velmora/platform/telemetry/InstrumentBase.h"

namespace velmora {
class IPlatformIdentification;
class IPlatformLogger;
} // namespace velmora

namespace velmora::Telemetry {

// The registry of all telemetry instruments. It builds their exported names and adds global tags about the game and its
// build. Thread-safe. Creating an instrument throws ArgumentException when one of its tags is a global tag, or when the
// name is used by another type of instrument.
class PlatformMetrics : public IPlatformMetrics {
public:
	using Instruments = std::vector<std::shared_ptr<InstrumentBase>>;

	PlatformMetrics(const IPlatformIdentification& identification, std::shared_ptr<IPlatformLogger> logger,
		PlatformType platformType, PlatformEnvironment environment, const MetricTags& additionalTags);

	std::shared_ptr<ICounter> CreateCounter(
		std::string name, std::string description, std::string unit, const MetricTags& tags) override;
	std::shared_ptr<IGauge> CreateGauge(
		std::string name, std::string description, std::string unit, const MetricTags& tags) override;
	std::shared_ptr<IHistogram> CreateHistogram(std::string name, std::string description, std::string unit,
		const MetricTags& tags, const std::vector<double>& explicitBounds) override;

	Instruments GetInstrumentList() const;
	// Finds an instrument by its exported name, which includes the unit. Logs an error if there is none.
	std::shared_ptr<InstrumentBase> GetInstrument(const std::string& name) const;

private:
	InstrumentInfo InfoOf(
		const std::string& name, std::string description, std::string unit, const MetricTags& tags) const;
	template<class Instrument>
	std::shared_ptr<Instrument> GetOrAdd(const std::string& name, std::shared_ptr<Instrument> instrument);

	const std::shared_ptr<IPlatformLogger> logger;
	const MetricTags globalAttributes;
	mutable std::mutex instrumentDictionaryLock;
	OrderedMap<std::string, std::shared_ptr<InstrumentBase>> instrumentDictionary; // by the creator's name
};

} // namespace velmora::Telemetry
