/*
 * Maps the player's journey progress to and from JSON members and prints it as text.
 * PlayerJourneys is the outermost record; its List leads to the actions and the instance states,
 * which in turn hold counters and popups. The two state enumerations are translated by position in
 * the tables below.
 */
#include "velmora/platform/journeys/records/PlayerJourneys.h"

#include "velmora/base/records/Record.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/journeys/records/WireEnum.h"

namespace velmora::PlayerJourney {

namespace {

// The order is that of JourneyState: "STATE_PART_OF" is at index 2 and so gives PartOf, as do
// "PartOf" and the number 2.
constexpr const char* JourneyStates[] = {"UNKNOWN_STATE", "STATE_ELIGIBLE", "STATE_PART_OF", "STATE_FINISHED"};
// This enumeration has no unknown value. A state that is not recognized becomes
// NotMatchingConditions, the first one, and so is never mistaken for a popup to be shown.
constexpr const char* PopupStates[] = {"POPUP_STATE_NOT_MATCHING_CONDITIONS", "POPUP_STATE_TO_BE_SHOWN"};
constexpr JsonStyle Indented = JsonStyle::Indented;

} // namespace

void PlayerJourneyAction::List(Members& m) {
	m("actionId", actionId)("payload", payload)("actionType", actionType)("execute", execute);
}

std::string PlayerJourneyAction::ToText() const {
	return Format("ActionId={0}, Payload={1}, ActionType={2}, Execute={3}", actionId, payload, actionType, execute);
}

void PlayerJourneyIndividualCounterInstanceState::List(Members& m) { m("eventName", eventName)("counter", counter); }

std::string PlayerJourneyIndividualCounterInstanceState::ToText() const {
	return Format("EventName={0}, Counter={1}", eventName, counter);
}

void PlayerJourneyGlobalCounterInstanceState::List(Members& m) {
	m("eventName", eventName)("counter", counter)("groupBy", groupBy)("groupId", groupId);
}

std::string PlayerJourneyGlobalCounterInstanceState::ToText() const {
	return Format("EventName={0}, Counter={1}, GroupBy={2}, GroupId={3}", eventName, counter, groupBy, groupId);
}

void PlayerJourneyPopupInstanceState::List(Members& m) {
	// Through applies to the member named just before it, here state; the two ids keep their
	// default form.
	m("popupId", popupId)("actionId", actionId)("state", state).Through(WireEnum<PopupState, PopupStates>);
}

std::string PlayerJourneyPopupInstanceState::ToText() const {
	return Format("PopupId={0}, ActionId={1}, State={2}", popupId, actionId, state);
}

void PlayerJourneyInstanceState::List(Members& m) {
	// The list is split into statements so that Through follows state directly. Moving a member
	// between the two would pair the enumeration's format with the wrong type.
	m("journeyId", journeyId)("state", state).Through(WireEnum<JourneyState, JourneyStates>);
	m("currentStepIndex", currentStepIndex)("individualCounters", individualCounters);
	m("globalCounters", globalCounters)("popups", popups);
}

std::string PlayerJourneyInstanceState::ToText() const {
	return Format(
		"JourneyId={0}, State={1}, CurrentStepIndex={2}, IndividualCounters={3}, GlobalCounters={4}, Popups={5}",
		journeyId, state, currentStepIndex, ToJson(individualCounters, Indented), ToJson(globalCounters, Indented),
		ToJson(popups, Indented));
}

// All three members are optional, and a missing list means something else than an empty one, so
// they must stay optional here.
void PlayerJourneys::List(Members& m) { m("events", events)("actions", actions)("instanceStates", instanceStates); }

std::string PlayerJourneys::ToText() const {
	return Format("Events={0}, Actions={1}, InstanceStates={2}", ToJson(events, Indented), ToJson(actions, Indented),
		ToJson(instanceStates, Indented));
}

} // namespace velmora::PlayerJourney
