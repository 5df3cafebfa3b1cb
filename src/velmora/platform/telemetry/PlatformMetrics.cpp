/*
 * Keeps one instrument per name and hands out the shared object. The Create methods build a
 * candidate, whose exported name and tags come from InfoOf, and GetOrAdd either registers it or
 * returns the one that already has the name. Entries are keyed by the name the creator passed,
 * while GetInstrument compares exported names. Exporters work on the copy that GetInstrumentList
 * returns.
 */
#include "velmora/platform/telemetry/PlatformMetrics.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/telemetry/Instruments.h"
#include "velmora/platform/telemetry/MetricNames.h"

namespace velmora::Telemetry {

namespace {

// Works on its own copy of the global tags. Unlike InstrumentBase::NewDataPoint, it rejects a
// repeated key even if the value is the same.
MetricTags Extended(MetricTags globalTags, const MetricTags& tags) {
	for (const auto& [key, value] : tags) {
		if (!globalTags.TryAdd(key, value))
			throw ArgumentException("Cannot add tag `" + key + "` since it is a default global tag");
	}
	return globalTags;
}

} // namespace

// The identification is read once, so later changes to it do not reach the tags. An additional tag
// that repeats one of the built-in keys makes the constructor throw.
PlatformMetrics::PlatformMetrics(const IPlatformIdentification& identification, std::shared_ptr<IPlatformLogger> logger,
	PlatformType platformType, PlatformEnvironment environment, const MetricTags& additionalTags)
	: logger(std::move(logger)),
	  globalAttributes(Extended({{"game_id", identification.projectId()}, {"sdk_environment", NameOf(environment)},
									{"platform", NameOf(platformType)}, {"game_version", identification.gameVersion()},
									{"sdk_version", identification.platformVersion()}},
		  additionalTags)) {}

// The candidate is complete before the lookup, so its tags are checked even if the name exists. If
// it does, the candidate is discarded, and its description, unit, tags and bounds have no effect.
template<class Instrument>
std::shared_ptr<Instrument> PlatformMetrics::GetOrAdd(const std::string& name, std::shared_ptr<Instrument> instrument) {
	bool isNew = false;
	std::shared_ptr<InstrumentBase> registered;
	{
		// Adding and reading under one lock gives two threads that create the same name the same
		// instrument.
		const std::lock_guard lock(instrumentDictionaryLock);
		isNew = instrumentDictionary.TryAdd(name, instrument);
		registered = instrumentDictionary.At(name);
	}
	// The registry stores the base type. If the name belongs to a counter and a gauge is
	// requested, the cast gives null.
	auto existing = std::dynamic_pointer_cast<Instrument>(registered);
	if (!existing)
		throw ArgumentException(
			Format("Cannot create a different metric of type `{0}` with the same name as an existing metric",
				Instrument::TypeName));
	// Outside the lock, since the log's handlers may wait for a thread that measures.
	logger->LogDebug(
		isNew ? "Adding instrument to dictionary" : "Found instrument with the same name, returning the existing one",
		{{"instrument_name", name}});
	return existing;
}

std::shared_ptr<ICounter> PlatformMetrics::CreateCounter(
	std::string name, std::string description, std::string unit, const MetricTags& tags) {
	return GetOrAdd(name, std::make_shared<DeltaAggregationCounter>(InfoOf(name, description, unit, tags)));
}

std::shared_ptr<IGauge> PlatformMetrics::CreateGauge(
	std::string name, std::string description, std::string unit, const MetricTags& tags) {
	return GetOrAdd(name, std::make_shared<DeltaAggregationGauge>(InfoOf(name, description, unit, tags)));
}

std::shared_ptr<IHistogram> PlatformMetrics::CreateHistogram(std::string name, std::string description,
	std::string unit, const MetricTags& tags, const std::vector<double>& explicitBounds) {
	return GetOrAdd(
		name, std::make_shared<DeltaAggregationHistogram>(InfoOf(name, description, unit, tags), explicitBounds));
}

InstrumentInfo PlatformMetrics::InfoOf(
	const std::string& name, std::string description, std::string unit, const MetricTags& tags) const {
	// "Load Time" with the unit "ms" is exported as "load_time_ms". Braces evaluate from left to
	// right, so the name is built before the unit is moved away.
	return {SanitizeMetricName(GetMetricFullName(name, unit)), std::move(description), std::move(unit),
		Extended(globalAttributes, tags)};
}

PlatformMetrics::Instruments PlatformMetrics::GetInstrumentList() const {
	// Copies only the pointers, so callers can export without blocking the creation of
	// instruments. One added later appears in the next list.
	const std::lock_guard lock(instrumentDictionaryLock);
	Instruments instruments;
	for (const auto& [name, instrument] : instrumentDictionary) instruments.push_back(instrument);
	return instruments;
}

std::shared_ptr<InstrumentBase> PlatformMetrics::GetInstrument(const std::string& name) const {
	// The map cannot be searched by key, since its keys are not sanitized. "Load" and "load" are
	// two entries with the same exported name, and the first one found is returned.
	for (const auto& instrument : GetInstrumentList()) {
		if (instrument->name() == name) return instrument;
	}
	logger->LogError("Could not find instrument", {{"instrument_name", name}});
	return nullptr;
}

} // namespace velmora::Telemetry
