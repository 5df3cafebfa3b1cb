/*
 * Records of a player's progress: which events trigger an evaluation, which actions to take, and
 * the state of each journey with its counters and popups. The three lists in PlayerJourneys are
 * optional, so a reply can leave one out; code that applies it must tell a missing list from an
 * empty one.
 */
#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/records/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora::PlayerJourney {

// The player's progress in journeys, as last received from the server.

ENUM(JourneyState, Unknown, Eligible, PartOf, Finished);
// NotMatchingConditions is both the default and the fallback for unrecognized values, so keep it
// first.
ENUM(PopupState, NotMatchingConditions, ToBeShown);

namespace ActionsType {
inline constexpr char Popup[] = "popup";
inline constexpr char CrossPromoReward[] = "crossPromoReward";
} // namespace ActionsType

struct PlayerJourneyAction {
	std::string actionId{};
	std::string payload{}; // JSON that depends on the type
	// Kept as text, not as an enumeration, so a type this code doesn't know is preserved.
	std::string actionType{};
	bool execute = false; // whether to execute it now

	// Compares all four members. The payload is compared as text, so the same JSON with other
	// spacing counts as different, and so do actions that differ only in execute.
	bool operator==(const PlayerJourneyAction&) const = default;
	void List(Members& m);
	std::string ToText() const;
};

struct PlayerJourneyIndividualCounterInstanceState {
	std::string eventName;
	// The count is held as text; parse it before calculating with it.
	std::string counter;

	void List(Members& m);
	std::string ToText() const;
};

struct PlayerJourneyGlobalCounterInstanceState {
	std::string eventName;
	std::string counter;
	std::string groupBy;
	std::string groupId;

	void List(Members& m);
	std::string ToText() const;
};

struct PlayerJourneyPopupInstanceState {
	std::string popupId;
	std::string actionId;
	PopupState state{};

	void List(Members& m);
	std::string ToText() const;
};

struct PlayerJourneyInstanceState {
	std::string journeyId;
	JourneyState state{};
	std::int32_t currentStepIndex = 0;
	std::vector<PlayerJourneyIndividualCounterInstanceState> individualCounters;
	std::vector<PlayerJourneyGlobalCounterInstanceState> globalCounters;
	std::vector<PlayerJourneyPopupInstanceState> popups;

	void List(Members& m);
	std::string ToText() const;
};

struct PlayerJourneys {
	// The analytics events that trigger an evaluation on the server. Empty: unchanged.
	std::optional<std::vector<std::string>> events;
	std::optional<std::vector<PlayerJourneyAction>> actions;
	std::optional<std::vector<PlayerJourneyInstanceState>> instanceStates;

	// False for both a missing and an empty list. The execute flags are not considered.
	bool hasActions() const { return actions && !actions->empty(); }
	void List(Members& m);
	std::string ToText() const;
};

} // namespace velmora::PlayerJourney
