/*
 * Plain records that define journeys: a journey has steps, and a step has a trigger event with
 * conditions, counters with conditions of their own, rewards and a popup. The two condition types
 * share their comparison through a base struct. Each record describes itself with List for JSON
 * and ToText for output, so a new field has to be added to both.
 */
#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora::PlayerJourney {

// The definitions of journeys. The server evaluates them; the client only passes them to the game.

ENUM(JourneyStepCounterType, Unknown, Individual, Global);
// The order must match the name table in the source file. The first enumerator is also what
// unrecognized values are read as.
ENUM(JourneyComparisonType, Unknown, GreaterThanOrEqual, LessThanOrEqual, Equal, NotEqual, GreaterThan, LessThan,
	Contains);

// A base for its fields only: nothing is virtual, so derived types call these methods explicitly.
struct JourneyComparison {
	JourneyComparisonType comparisonType{};

	void List(Members& m);
	std::string ToText() const;
};

struct JourneyStepTriggerConditionConfig : JourneyComparison {
	std::string variable;
	std::string targetValue;

	void List(Members& m);
	std::string ToText() const;
};

struct JourneyStepCounterConditionConfig : JourneyComparison {
	std::string targetValue;

	void List(Members& m);
	std::string ToText() const;
};

struct JourneyStepCounterConfig {
	JourneyStepCounterType counterType{};
	std::string eventName;
	std::string groupBy;
	std::vector<JourneyStepCounterConditionConfig> conditions;

	void List(Members& m);
	std::string ToText() const;
};

struct JourneyStepPopupConfig {
	std::string actionId;
	std::string popupId;

	void List(Members& m);
	std::string ToText() const;
};

struct JourneyStepConfig {
	using RewardFields = OrderedMap<std::string, JsonValue>;

	std::string triggerEventName;
	// An entry can be empty, so check each one before use; the same holds for counters.
	std::vector<std::optional<JourneyStepTriggerConditionConfig>> triggerConditions;
	std::vector<std::optional<JourneyStepCounterConfig>> counters;
	std::string rewards; // JSON
	std::optional<JourneyStepPopupConfig> popup;

	// Rewards by name. Empty when there are none or the JSON is invalid.
	OrderedMap<std::string, RewardFields> ParseRewards() const;
	void List(Members& m);
	std::string ToText() const;
};

struct JourneyConfig {
	std::string journeyId;
	std::string journeyName;
	std::vector<JourneyStepConfig> steps;
	std::int64_t startDate = 0; // both as Unix time; 0: not set
	std::int64_t endDate = 0;

	// Computed from startDate on each call; empty if that is 0.
	std::optional<DateTime> startDateUtc() const;
	std::optional<DateTime> endDateUtc() const;
	void List(Members& m);
	std::string ToText() const;
};

struct JourneyConfigs {
	std::vector<JourneyConfig> list;

	void List(Members& m);
	std::string ToText() const;
};

} // namespace velmora::PlayerJourney
