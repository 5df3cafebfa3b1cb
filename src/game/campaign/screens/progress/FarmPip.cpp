#include "game/campaign/screens/progress/FarmPip.h"

#include "base/records/Members.h"
#include "engine/scene/Object.h"
#include "engine/scene/ReferenceDescriptor.h"

namespace critters {

void FarmPip::List(Members& m) { m("ongoingPip", ongoingPip)("completePip", completePip)("completeBar", completeBar); }

void FarmPip::SetState(State state) {
	ongoingPip->SetActive(state == State::Ongoing);
	completePip->SetActive(state == State::Complete);
	completeBar->SetActive(state == State::Complete);
}

} // namespace critters
