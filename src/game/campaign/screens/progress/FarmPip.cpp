/*
 * Switches a pip's objects by its state: Ongoing turns on one, Complete the other two, and
 * NotStarted and Undefined leave all of them off.
 */
#include "game/campaign/screens/progress/FarmPip.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void FarmPip::List(Members& m) { m("ongoingPip", ongoingPip)("completePip", completePip)("completeBar", completeBar); }

void FarmPip::SetState(State state) {
	ongoingPip->SetActive(state == State::Ongoing);
	completePip->SetActive(state == State::Complete);
	completeBar->SetActive(state == State::Complete);
}

} // namespace critters
