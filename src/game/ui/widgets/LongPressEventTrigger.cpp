/*
 * Each press starts undecided and is settled once: by the update that finds it held too long, by
 * its release, or by a cancellation. So one press raises at most one event.
 */
#include "game/ui/widgets/LongPressEventTrigger.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/Time.h"

namespace critters {

void LongPressEventTrigger::List(Members& m) { m("durationThreshold", durationThreshold); }

void LongPressEventTrigger::OnPointerDown(const Pointer&) {
	pressTime = Clock().gameTime;
	isUndecided = true;
}

void LongPressEventTrigger::OnUpdate() {
	if (!isUndecided || Clock().gameTime - pressTime <= durationThreshold) return;
	isUndecided = false;
	longPress.Trigger();
}

void LongPressEventTrigger::OnPointerUp(const Pointer& pointer) {
	// A release that ends a drag settles the press without an event.
	if (std::exchange(isUndecided, false) && pointer.distance() < pointer.dragThreshold) tap.Trigger();
}

} // namespace critters
