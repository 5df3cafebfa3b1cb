/*
 * Composes metric names and reduces names and tags to a small ASCII character set. Names are
 * joined with their unit first and sanitized afterwards, so the unit is covered too.
 */
#include "velmora/platform/telemetry/MetricNames.h"

#include "velmora/base/text/Text.h"

namespace velmora::Telemetry {

namespace {

std::string Sanitize(std::string_view text, std::u16string_view punctuation) {
	std::string sanitized;
	// Works on UTF-16 units, so a character stored as a surrogate pair becomes two underscores.
	// Lower case comes first, otherwise capital letters would be replaced as well.
	for (const char16_t unit : ToUtf16(ToLower(text))) {
		const bool isAllowed = (unit >= 'a' && unit <= 'z') || (unit >= '0' && unit <= '9') ||
			punctuation.contains(unit);
		// The cast loses nothing, since all allowed units are ASCII.
		sanitized += isAllowed ? static_cast<char>(unit) : '_';
	}
	return sanitized;
}

} // namespace

std::string GetMetricFullName(std::string_view metricName, std::string_view unit) {
	std::vector<std::string> parts;
	// "latency" and "ms" give "latency_ms". Skipping blank parts avoids a stray underscore.
	for (const std::string_view part : {metricName, unit}) {
		if (!IsBlank(part)) parts.emplace_back(part);
	}
	return Join(parts, "_");
}

std::string SanitizeMetricName(std::string_view metricName) { return Sanitize(metricName, u"_."); }

std::string SanitizeTag(std::string_view tagValue) { return Sanitize(tagValue, u"_./-"); }

} // namespace velmora::Telemetry
