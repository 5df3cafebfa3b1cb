#pragma once

#include "velmora/engine/math/Rect.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {
class Object;
}

// Finds objects in the scene and tells what a player can see of them.
//
// A selector is the name of an object or of one of its component classes. "A/B" finds a B anywhere below an A. "B[2]"
// is the third visible B, in the order of the scene tree.
namespace ScreenQuery {

// Also finds hidden objects.
std::vector<Object*> Find(std::string_view selector);
std::vector<Object*> FindVisible(std::string_view selector);
// The visible labels whose text, without rich text tags, meets the condition.
std::vector<Object*> FindLabels(const std::function<bool(std::string_view text)>& test);

// The part of the object that is inside the screen and all masks. Empty if it is inactive, faded out, scaled to 0 or
// outside.
std::optional<Rect> VisibleRect(const Object& object);
// The text of the first visible label in the object.
std::optional<std::string> TextIn(const Object& object);

// A point at which a touch reaches the object, or the reason why there is none.
struct Aim {
	Vector2 point = {};
	std::string obstacle = {};
};
Aim AimAt(const Object& target);

// Lists all visible objects that show text or take touches, with their parents, one line each.
std::string Describe();

} // namespace ScreenQuery
