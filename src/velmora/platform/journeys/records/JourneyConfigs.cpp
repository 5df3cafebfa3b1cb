/*
 * Maps journey definitions to and from named JSON members and prints them as text. Each record's
 * List names its members for the JSON code, and its ToText builds a readable line, in which nested
 * lists appear as indented JSON. Enumerations go through WireEnum with the name tables below,
 * while rewards stay as raw JSON until ParseRewards is called.
 */
#include "velmora/platform/journeys/records/JourneyConfigs.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/journeys/records/WireEnum.h"

namespace velmora::PlayerJourney {

namespace {

// WireEnum pairs these names with enumerators by position and tries only as many values as there
// are names. "GLOBAL" is at index 2 and so gives Global; "OTHER" matches nothing and gives
// Unknown. An enumerator added without a name here could not be read, even by its own name or
// number.
constexpr const char* CounterTypes[] = {"UNKNOWN_COUNTER_TYPE", "INDIVIDUAL", "GLOBAL"};
constexpr const char* ComparisonTypes[] = {"UNKNOWN_COMPARISON_TYPE", "GREATER_THAN_OR_EQUAL", "LESS_THAN_OR_EQUAL",
	"EQUAL", "NOT_EQUAL", "GREATER_THAN", "LESS_THAN", "CONTAINS"};
constexpr JsonStyle Indented = JsonStyle::Indented;

// Zero means "not set" and gives no date, so it never appears as 1 January 1970; 86400 gives 2
// January 1970.
std::optional<DateTime> DateIfSet(std::int64_t unixSeconds) {
	if (unixSeconds == 0) return {};
	return DateTime::FromUnixSeconds(unixSeconds);
}

} // namespace

void JourneyComparison::List(Members& m) {
	m("comparisonType", comparisonType).Through(WireEnum<JourneyComparisonType, ComparisonTypes>);
}

std::string JourneyComparison::ToText() const { return Format("ComparisonType={0}", comparisonType); }

void JourneyStepTriggerConditionConfig::List(Members& m) {
	// List is not virtual and this one hides the base's, so without this call comparisonType would
	// not be listed.
	JourneyComparison::List(m);
	m("variable", variable)("targetValue", targetValue);
}

std::string JourneyStepTriggerConditionConfig::ToText() const {
	return Format("Variable={0}, TargetValue={1}, {2}", variable, targetValue, JourneyComparison::ToText());
}

void JourneyStepCounterConditionConfig::List(Members& m) {
	JourneyComparison::List(m);
	m("targetValue", targetValue);
}

std::string JourneyStepCounterConditionConfig::ToText() const {
	return Format("TargetValue={0}, {1}", targetValue, JourneyComparison::ToText());
}

void JourneyStepCounterConfig::List(Members& m) {
	m("counterType", counterType).Through(WireEnum<JourneyStepCounterType, CounterTypes>);
	m("eventName", eventName)("groupBy", groupBy)("conditions", conditions);
}

std::string JourneyStepCounterConfig::ToText() const {
	return Format("CounterType={0}, EventName={1}, GroupBy={2}, Conditions=[{3}]", counterType, eventName, groupBy,
		ToJson(conditions, Indented));
}

void JourneyStepPopupConfig::List(Members& m) { m("actionId", actionId)("popupId", popupId); }

std::string JourneyStepPopupConfig::ToText() const { return Format("ActionId={0}, PopupId={1}", actionId, popupId); }

// Parses again on each call, so keep the result if it is needed repeatedly. For example,
// {"coins":{"amount":5}} gives one reward, "coins", with the field amount.
OrderedMap<std::string, JourneyStepConfig::RewardFields> JourneyStepConfig::ParseRewards() const {
	try {
		return FromJson<OrderedMap<std::string, RewardFields>>(rewards);
	} catch (const JsonException&) {
		return {};
	}
}

void JourneyStepConfig::List(Members& m) {
	m("triggerEventName", triggerEventName)("triggerConditions", triggerConditions)("counters", counters);
	m("rewards", rewards)("popup", popup);
}

// The rewards are printed as they are, since they are JSON text already; ToJson would quote and
// escape them.
std::string JourneyStepConfig::ToText() const {
	return Format("TriggerEventName={0}, TriggerConditions={1}, Counters={2}, Rewards={3}, Popup={4}", triggerEventName,
		ToJson(triggerConditions, Indented), ToJson(counters, Indented), rewards, popup);
}

std::optional<DateTime> JourneyConfig::startDateUtc() const { return DateIfSet(startDate); }
std::optional<DateTime> JourneyConfig::endDateUtc() const { return DateIfSet(endDate); }

void JourneyConfig::List(Members& m) {
	m("journeyId", journeyId)("journeyName", journeyName)("steps", steps)("startDate", startDate)("endDate", endDate);
}

std::string JourneyConfig::ToText() const {
	return Format("JourneyId={0}, JourneyName={1}, Steps={2}, StartDate={3}, EndDate={4}", journeyId, journeyName,
		ToJson(steps, Indented), startDate, endDate);
}

// The JSON key differs from the field's name, so renaming the field must not change the key.
void JourneyConfigs::List(Members& m) { m("journeyConfigs", list); }

std::string JourneyConfigs::ToText() const { return "List=" + ToJson(list, Indented); }

} // namespace velmora::PlayerJourney
