/*
 * Lets callers that hold only strings use the registry's typed instruments. The create methods
 * parse the JSON tags, and the bounds for histograms, and return the name of the resulting
 * instrument. The recording methods take a name, look the instrument up in the registry on each
 * call and record the value. The name is thus the only link between creating and recording, and no
 * state is kept here.
 */
#include "velmora/platform/telemetry/TelemetryBinding.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Telemetry {

namespace {

template<class Interface>
std::string ExportedName(const std::shared_ptr<Interface>& instrument) {
	// The cast is by reference, so an instrument that does not derive from InstrumentBase throws
	// std::bad_cast.
	return dynamic_cast<const InstrumentBase&>(*instrument).name();
}

} // namespace

template<class T>
T TelemetryBinding::Deserialize(const std::string& json) const {
	// Blank text means no tags or bounds, which is normal and therefore not logged.
	if (IsBlank(json)) return {};
	try {
		return FromJson<T>(json);
	} catch (const JsonException& exception) {
		logger->LogWarning("Exception when deserializing json tags: " + exception.message());
		// Malformed JSON costs only the tags or bounds: the caller goes on with an empty value and
		// still creates the instrument or records.
		return {};
	}
}

template<class Interface>
std::shared_ptr<Interface> TelemetryBinding::Find(
	const std::string& name, const char* kind, const char* interfaceName) const {
	// A blank name gives null without a log entry, unlike an unknown one.
	if (IsBlank(name)) return nullptr;
	const std::shared_ptr<InstrumentBase> instrument = metrics->GetInstrument(name);
	// Casting a null pointer gives null again, so the checks below test `instrument` first to tell
	// a missing instrument from one of another kind.
	auto typed = std::dynamic_pointer_cast<Interface>(instrument);
	if (!instrument)
		logger->LogError("Could not find instrument to update native {0}", {{"instrument_name", name}}, {kind});
	else if (!typed)
		logger->LogWarning("Could not cast instrument to {0}", {{"instrument_name", name}}, {interfaceName});
	return typed;
}

std::string TelemetryBinding::CreateCounter(
	const std::string& name, const std::string& description, const std::string& unit, const std::string& tags) {
	return ExportedName(metrics->CreateCounter(name, description, unit, Deserialize<MetricTags>(tags)));
}

std::string TelemetryBinding::CreateGauge(
	const std::string& name, const std::string& description, const std::string& unit, const std::string& tags) {
	return ExportedName(metrics->CreateGauge(name, description, unit, Deserialize<MetricTags>(tags)));
}

std::string TelemetryBinding::CreateHistogram(const std::string& name, const std::string& description,
	const std::string& unit, const std::string& tags, const std::string& bounds) {
	return ExportedName(metrics->CreateHistogram(
		name, description, unit, Deserialize<MetricTags>(tags), Deserialize<std::vector<double>>(bounds)));
}

void TelemetryBinding::AddCounter(const std::string& name, std::int32_t value, const std::string& tags) {
	if (const auto counter = Find<ICounter>(name, "counter", "ICounter"))
		counter->Add(value, Deserialize<MetricTags>(tags));
}

void TelemetryBinding::SetGauge(const std::string& name, std::int32_t value, const std::string& tags) {
	if (const auto gauge = Find<IGauge>(name, "gauge", "IGauge")) gauge->Set(value, Deserialize<MetricTags>(tags));
}

void TelemetryBinding::ObserveHistogram(const std::string& name, double value, const std::string& tags) {
	// The lookup comes first, so that tags are not parsed, and the value not logged, for an
	// instrument that cannot be used.
	const auto histogram = Find<IHistogram>(name, "histogram", "IHistogram");
	if (!histogram) return;
	logger->LogDebug("Observing native histogram", {{"instrument_name", name}, {"instrument_value", value}});
	histogram->Observe(value, Deserialize<MetricTags>(tags));
}

} // namespace velmora::Telemetry
