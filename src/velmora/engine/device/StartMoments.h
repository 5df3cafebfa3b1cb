#pragma once

#include "velmora/base/time/DateTime.h"

namespace velmora {

// Wall-clock timestamps of the startup steps. Telemetry reports the durations between them. A step that has not been
// reached, or never is, as in a headless test, has the default date.
struct StartMoments {
	DateTime beforePicture;  // the window opens
	DateTime beforeScene;    // the first scene loads
	DateTime afterScene;

	// Of this process; a restart of the game changes nothing.
	static StartMoments& Current();
};

} // namespace velmora
