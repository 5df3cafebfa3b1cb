/*
 * Resolves the operands of criteria to values, choosing the source by the first character of the
 * description. Fetch handles constants and the fields of the game, and FetchInternal picks a
 * built-in source by the name before the first dot. The kind of empty result matters: an empty
 * Operand makes the calculator throw, while a CriteriaField without a value can be compared.
 * Counters are read through a reference, so their manager must outlive this object.
 */
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcher.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/core/Generators.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

#include <cmath>

namespace velmora::Popups {

namespace {

constexpr char InternalFlag = '!';
constexpr char CustomFlag = '~';
constexpr char CustomArrayFlag = '*';
// Random percentages range from 0 to 98, as the rules on the server expect.
constexpr double PercentageValues = 99;

#if defined(__ANDROID__)
constexpr char PlatformName[] = "android";
#elif defined(__APPLE__)
constexpr char PlatformName[] = "osx";
#else
constexpr char PlatformName[] = "linux";
#endif

} // namespace

Operand CriteriaFieldFetcher::Fetch(const std::string& description, const TriggerEvent& event) const {
	if (description.starts_with(InternalFlag)) return FetchInternal(event, description.substr(1));
	if (description.starts_with(CustomFlag)) {
		// The game's own lookup gets the whole name and takes precedence. The path is tried only
		// if it returns nothing.
		if (const auto field = custom->Fetch(description.substr(1))) return *field;
		if (const auto field = FetchByPath(description.substr(1))) return *field;
	} else if (description.starts_with(CustomArrayFlag)) {
		if (const auto list = custom->FetchArray(description.substr(1))) return *list;
	} else {
		return CriteriaField::FromText(description);
	}
	analytics->SendEvent("ra:criteria-field-not-found", {{"field", description}, {"trigger_name", event.eventName}});
	return {};
}

Operand CriteriaFieldFetcher::FetchInternal(const TriggerEvent& event, const std::string& name) const {
	// Only the first dot separates, so "event.a.b" reads the parameter "a.b", and
	// "counter.days.6.actions.12" passes "days.6.actions.12" on.
	const std::size_t dot = name.find('.');
	if (dot == std::string::npos) return {};
	const std::string accessor = name.substr(0, dot);
	const std::string rest = name.substr(dot + 1);
	if (accessor == "event") return FetchParameter(event, rest);
	if (accessor == "random") return FetchRandom(rest);
	if (accessor == "counter") return FetchCounter(rest);
	if (accessor == "system") return FetchSystem(rest);
	logger->LogWarning("unknown liveops criteria accessor");
	return {};
}

Operand CriteriaFieldFetcher::FetchParameter(const TriggerEvent& event, const std::string& name) const {
	// Some events contain numbers as the player writes them, such as how long a popup was shown.
	if (const std::string* value = event.parameters.Find(name)) return CriteriaField::FromText(*value, Culture::Player);
	analytics->SendEvent("ra:unknown-trigger-param", {{"trigger_name", event.eventName}, {"param", name}});
	// A field without a value rather than an empty Operand, so that the criterion is still
	// evaluated. As the left operand of a comparison, only "$NEQ" is true for it.
	return CriteriaField();
}

Operand CriteriaFieldFetcher::FetchRandom(const std::string& name) const {
	const double chance = RandomGenerator().GenerateRandom();
	if (name == "double") return CriteriaField::Number(chance);
	// A chance of 0.5 gives 49.5 and is rounded down to 49.
	if (name == "percentage") return CriteriaField::Number(std::floor(chance * PercentageValues));
	logger->LogWarning("unknown liveops criteria random field: " + name);
	return {};
}

Operand CriteriaFieldFetcher::FetchCounter(const std::string& name) const {
	const std::vector<std::string> parts = Split(name, ".");
	std::int64_t span = 0;
	// "days.6.actions.12" has a span of 6 and the action id 12. An event name with a dot in it
	// makes more than four parts and is rejected.
	if (parts.size() != 4 || !TryParse(parts[1], span)) return {};
	std::int64_t actionId = 0;
	const bool isAction = parts[2] == "actions" && TryParse(parts[3], actionId);
	// The id of an action must be a number, while an event name just must not be empty.
	if (!isAction && (parts[2] != "triggers" || parts[3].empty())) return {};
	const CounterKind kind = isAction ? CounterKind::Action : CounterKind::Event;
	const std::string key = isAction ? ToText(actionId) : parts[3];
	if (parts[0] == "days")
		return CriteriaField::Number(static_cast<double>(counters.GetCountForDays(kind, key, span)));
	if (parts[0] != "sessions") return {};
	return CriteriaField::Number(static_cast<double>(counters.GetCountForSessions(kind, key, span)));
}

Operand CriteriaFieldFetcher::FetchSystem(const std::string& name) const {
	if (name == "platform") return CriteriaField::FromText(PlatformName);
	if (name == "bundle") return CriteriaField::FromText(bundleId);
	if (name == "timestamp") return CriteriaField::Number(static_cast<double>(DateTime::UtcNow().unixSeconds()));
	logger->LogWarning("unknown liveops criteria system field: " + name);
	return {};
}

std::optional<CriteriaField> CriteriaFieldFetcher::FetchByPath(const std::string& name) const {
	const std::vector<std::string> parts = Split(name, ".");
	if (parts.size() < 2) {
		logger->LogError("[RemoteActions] Failed to AutoFetch field: {0}", {}, {name});
		return {};
	}
	JsonValue root;
	try {
		root = custom->AutoFetch(parts.front());
	} catch (const std::exception& failure) {
		// The exception ends here. root keeps its default value, and the field counts as not
		// found.
		logger->LogError("[RemoteActions] Failed to AutoFetch field " + name + "; exception: " + failure.what());
	}
	// For "player.stats.level", "player" is fetched from the game, then "stats" and "level" are
	// looked up inside it. value points into root, which has to live until the result is
	// converted.
	const JsonValue* value = &root;
	for (const std::string& part : parts | std::views::drop(1)) {
		// A null on the way ends the search without an error message, unlike a missing part.
		if (value->IsNull()) return {};
		value = value->Find(part);
		if (value) continue;
		logger->LogError("[RemoteActions] Failed to AutoFetch field: " + name + "; for part: " + part);
		return {};
	}
	if (value->IsText()) return CriteriaField::FromText(value->AsText());
	// Written to text first, so that numbers and booleans take the same conversion as texts.
	// Objects and arrays yield nothing.
	if (value->IsBool() || value->IsNumber()) return CriteriaField::FromText(value->Write());
	return {};
}

} // namespace velmora::Popups
