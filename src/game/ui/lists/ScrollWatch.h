#pragma once

#include "engine/ui/Input.h"
#include "engine/ui/ScrollView.h"

// For a view's update: stops a list that is pressed while it moves. Says whether it moved.
inline bool WatchScroll(ScrollView& list) {
	if (list.velocity() == Vector2()) return false;
	if (Input::Current().pressBegan()) list.Stop();
	return true;
}
