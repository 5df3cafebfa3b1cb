/*
 * Decides whether a control may act now, and lists its switch as a member.
 */
#include "velmora/engine/ui/Control.h"

#include "velmora/engine/ui/TopmostTouch.h"

namespace velmora {

bool Control::isUsable() const { return interactable_ && isActive() && GroupsAllowUse(object()); }

void Control::List(Members& m) { m("interactable", interactable_); }

} // namespace velmora
