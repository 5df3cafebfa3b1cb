/*
 * Keeps the current attribution, which comes from the preferences at the start and from the SDK
 * later. Both sources pass through ParseAttributionData, but only received data goes on to
 * SetValues, which stores it and announces changes. Exceptions from either path are caught and end
 * in ReportFailure, with a type that tells the paths apart.
 */
#include "velmora/platform/attribution/SingularAttribution.h"

#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

constexpr const char* RawDataKey = "Singular_Attribution_RawData";

void SingularAttribution::LoadFromPrefs() {
	values_.rawData = Preferences::Current().GetText(RawDataKey);
	if (values_.rawData.empty()) return;
	try {
		const JsonValue data = JsonValue::Parse(values_.rawData);
		// The stored text null is valid JSON without any attribution. ParseAttributionData would
		// throw for it and cause a failure report.
		if (data.IsNull()) return;
		values_ = ParseAttributionData(data, values_.rawData);
		logger->LogInfo("Loaded stored attribution data - Campaign: " + values_.campaign +
			", Source: " + values_.source + ", Creative: " + values_.creative);
	} catch (const std::exception&) {
		ReportFailure("Error parsing stored attribution data: ", "parsing_stored_data");
	}
}

void SingularAttribution::OnDataReceived(const JsonValue& data) {
	try {
		std::string lines;
		for (const JsonMember& member : data.members())
			lines += Format("  {0}: {1}\n", member.name, TextOf(member.value));
		logger->LogInfo("Attribution data received:\n{0}", {}, {lines});
		SetValues(ParseAttributionData(data, data.Write()));
		// Sent for unchanged data too, unlike attributionChanged.
		singularAnalytics.SendAttributionReceivedEvent(
			values_.campaign, values_.source, values_.creative, values_.rawData);
	} catch (const std::exception&) {
		ReportFailure("Error processing attribution data: ", "processing_received_data");
	}
}

SingularAttribution::Values SingularAttribution::ParseAttributionData(
	const JsonValue& data, std::string rawData) const {
	if (!data.IsObject()) throw JsonException(Format("expected an object, found {0}", data.kindText()));
	Values parsed;
	parsed.source = GetStringValue(data, {"network"});
	// The order is the precedence: with "campaign" as "summer" and "campaign_id" as "42", the
	// result is "summer".
	parsed.campaign = GetStringValue(data, {"campaign_name", "campaign", "campaign_id"});
	parsed.creative = GetStringValue(data, {"creative", "creative_id"});
	parsed.rawData = std::move(rawData);
	// Comes last because it overrides a value read above.
	ParsePassthrough(data["passthrough"], parsed);
	return parsed;
}

std::string SingularAttribution::GetStringValue(const JsonValue& data, std::initializer_list<const char*> keys) const {
	for (const char* key : keys) {
		// Values of other types, such as a numeric id, are skipped. An empty text counts as found
		// and ends the search.
		if (!data[key].IsText()) continue;
		logger->LogDebug("Parsed attribution {0}: {1}", {}, {key, data[key].AsText()});
		return data[key].AsText();
	}
	return {};
}

// The link's passthrough text can override one value, such as "campaign_summer".
void SingularAttribution::ParsePassthrough(const JsonValue& passthrough, Values& parsed) const {
	if (!passthrough.IsText()) return;
	const std::pair<std::string, std::string*> targets[] = {
		{"creative", &parsed.creative}, {"campaign", &parsed.campaign}, {"source", &parsed.source}};
	for (const auto& [name, value] : targets) {
		// For "campaign_summer" the prefix "campaign_" matches, and the text from position 9,
		// "summer", replaces the campaign. The first match ends the search, and text without a
		// known prefix changes nothing.
		if (!passthrough.AsText().starts_with(name + "_")) continue;
		*value = passthrough.AsText().substr(name.size() + 1);
		return logger->LogDebug("Parsed attribution {0} through passthrough: {1}", {}, {name, *value});
	}
}

void SingularAttribution::SetValues(Values values) {
	// Stores a copy of the new values and compares the previous ones with them. The raw data takes
	// part, so a change in a field that is not parsed also counts.
	const bool isChanged = std::exchange(values_, values) != values;
	// Saved before the event is raised, so listeners run when the preferences already hold the new
	// data.
	Preferences::Current().SetText(RawDataKey, values_.rawData);
	Preferences::Current().TrySave();
	if (!isChanged) return logger->LogDebug("Attribution data unchanged, skipping AttributionChanged event");
	logger->LogDebug("Attribution data changed, invoking AttributionChanged event");
	attributionChanged_.Trigger();
}

void SingularAttribution::ReportFailure(const std::string& message, const char* type) const {
	logger->LogError(message + Describe(std::current_exception()).message);
	singularAnalytics.SendAttributionFailedEvent(std::current_exception(), type);
}

} // namespace velmora
