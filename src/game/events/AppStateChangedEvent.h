#pragma once

#include "game/events/EventChannel.h"
#include "velmora/base/Enum.h"

namespace critters {

ENUM(ApplicationState, Undefined, Focused, Paused);

// Raised with Paused when the app is paused or quits, and with Focused when it resumes.
class AppStateChangedEvent : public EventChannel<AppStateChangedEvent, ApplicationState> {};

} // namespace critters
