#pragma once

#include "engine/ui/Input.h"
#include "engine/ui/ScrollView.h"

// For a view's update: whether a list moves. A press that meets it moving stops it.
inline bool IsScrolling(ScrollView& list) {
	if (list.velocity() == Vector2()) return false;
	if (Input::Current().pressBegan()) list.Stop();
	return true;
}
