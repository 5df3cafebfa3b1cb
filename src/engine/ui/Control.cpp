/*
 * A control is usable only while its own switch, its active state and the groups from its object
 * upwards all agree.
 */
#include "engine/ui/Control.h"

#include "engine/ui/TopmostTouch.h"

bool Control::isUsable() const { return interactable_ && isActive() && GroupsAllowUse(object()); }

void Control::List(Members& m) { m("interactable", interactable_); }
