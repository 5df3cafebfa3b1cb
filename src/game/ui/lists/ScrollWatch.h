#pragma once

#include "velmora/engine/ui/Input.h"
#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// Call each frame. Stops a moving list when the player presses the screen; returns whether it was moving.
inline bool WatchScroll(ScrollView& list) {
	if (list.velocity() == Vector2()) return false;
	if (Input::Current().pressBegan()) list.Stop();
	return true;
}

} // namespace critters
