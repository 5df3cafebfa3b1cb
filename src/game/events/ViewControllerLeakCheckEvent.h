#pragma once

#include "game/events/EventChannel.h"

namespace critters {

// Lets every view controller that was not disposed check whether its view is gone, to find leaks. Raised when the
// services end for another reason than a restart or quitting the app.
class ViewControllerLeakCheckEvent : public EventChannel<ViewControllerLeakCheckEvent> {};

} // namespace critters
