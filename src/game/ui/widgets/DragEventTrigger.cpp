/*
 * Reports the start of a drag with the pointer's position, after cancelling a pending long press
 * if a trigger for it is assigned.
 */
#include "game/ui/widgets/DragEventTrigger.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void DragEventTrigger::List(Members& m) { m.Optional("longPressEventTrigger", longPressEventTrigger); }

void DragEventTrigger::OnBeginDrag(const Pointer& pointer) {
	if (longPressEventTrigger) longPressEventTrigger->InvalidateLongPress();
	startDrag.Set(pointer.position);
}

} // namespace critters
