#pragma once

#include "game/events/EventChannel.h"
#include "velmora/engine/math/Geometry.h"

namespace critters {

// Raised when a press begins anywhere on the screen, with the position in window pixels.
class MouseClickedEvent : public EventChannel<MouseClickedEvent, Vector3> {};

} // namespace critters
