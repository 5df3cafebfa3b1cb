/*
 * Builds what all instruments need to record a value: the key that groups values by tags, and new
 * data points with merged, sanitized attributes. InstrumentOf::Record computes the key for every
 * value but calls NewDataPoint only when the key has no point yet, so tags are merged and checked
 * once per point.
 */
#include "velmora/platform/telemetry/InstrumentBase.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/Log.h"
#include "velmora/platform/telemetry/MetricNames.h"

namespace velmora::Telemetry {

namespace {

constexpr std::size_t MaxTagLength = 200;

std::vector<Attribute> ToOpenTelemetryAttributes(const MetricTags& tags) {
	std::vector<Attribute> attributes;
	for (const auto& tag : tags) {
		const std::string key = SanitizeTag(tag.key);
		const std::string value = SanitizeTag(tag.value);
		// The limit applies to the sanitized key and value together: 50 + 150 characters are kept,
		// 50 + 151 are dropped. The value is still recorded with its other tags.
		if (key.size() + value.size() <= MaxTagLength)
			attributes.push_back({key, {value}});
		else
			Log::Warning(
				Format("Ignoring invalid tag {0} with value {1}, errors found: should have at most {2} characters.",
					key, value, MaxTagLength));
	}
	return attributes;
}

} // namespace

std::int64_t InstrumentBase::UtcNowInNanoSeconds() { return DateTime::UtcNow().unixMilliseconds() * 1'000'000; }

std::string InstrumentBase::SerializeDictionary(const MetricTags& tags) {
	std::string text;
	// The tags a=1 and b=2 give "a:1,b:2,". No tags give an empty key, which is a valid data point
	// too.
	for (const auto& [key, value] : tags) text.append(key).append(":").append(value).append(",");
	return text;
}

DataPoint InstrumentBase::NewDataPoint(const MetricTags& tags) const {
	MetricTags merged = info.tags;
	for (const auto& [key, value] : tags) {
		// Repeating a fixed tag with its own value is accepted. A throw here leaves the stored
		// data points unchanged, since Record stores the point afterwards.
		if (!merged.TryAdd(key, value) && merged.At(key) != value)
			throw ArgumentException("The tag " + key + " of " + info.name + " is fixed and cannot take another value");
	}
	return {ToOpenTelemetryAttributes(merged), startTime};
}

} // namespace velmora::Telemetry
