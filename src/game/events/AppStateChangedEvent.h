#pragma once

#include "base/Enum.h"
#include "game/events/EventChannel.h"

ENUM(ApplicationState, Undefined, Focused, Paused);

// Paused when the app pauses or quits, Focused when it goes on.
class AppStateChangedEvent : public EventChannel<AppStateChangedEvent, ApplicationState> {};
