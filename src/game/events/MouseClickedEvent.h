#pragma once

#include "engine/math/Geometry.h"
#include "game/events/EventChannel.h"

// A press began somewhere on the screen. The position is in pixels of the window. Its listeners unbind themselves; the
// end of the app's scope leaves them alone.
class MouseClickedEvent : public EventChannel<MouseClickedEvent, Vector3> {};
