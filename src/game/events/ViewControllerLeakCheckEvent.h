#pragma once

#include "game/events/EventChannel.h"

// Asks every view controller that was not disposed whether its view is gone. Raised when the app's scope ends for
// another reason than a restart or the end of the process.
class ViewControllerLeakCheckEvent : public EventChannel<ViewControllerLeakCheckEvent> {};
