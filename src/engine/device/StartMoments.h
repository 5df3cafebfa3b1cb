#pragma once

#include "base/time/DateTime.h"

// When the program reached the steps of its start, by the wall clock. Telemetry reports what lies between them. A
// moment that has not come yet, or never comes as in a test without a window, is the default date.
struct StartMoments {
	DateTime beforePicture;  // the window opens
	DateTime beforeScene;    // the first scene loads
	DateTime afterScene;

	// Of this process; a restart of the game changes nothing.
	static StartMoments& Current();
};
