#pragma once

#include "engine/math/Rect.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Object;

// Answers what a person could tell by looking at the screen.
//
// A selector is the name of an object, or of a component class on it. "A/B" is a B anywhere below an A. "B[2]" is the
// third visible B in the order of the tree.
namespace ScreenQuery {

// Hidden ones too.
std::vector<Object*> Find(std::string_view selector);
std::vector<Object*> FindVisible(std::string_view selector);
// The visible labels whose text, without tags, passes the test.
std::vector<Object*> FindLabels(const std::function<bool(std::string_view text)>& test);

// What the screen and the masks leave of it. None while it is inactive, faded out, shrunk to nothing or out of sight.
std::optional<Rect> VisibleRect(const Object& object);
// Of the first visible label in it.
std::optional<std::string> TextIn(const Object& object);

// A point at which a touch reaches an object, or what is in the way.
struct Aim {
	Vector2 point = {};
	std::string obstacle = {};
};
Aim AimAt(const Object& target);

// One line for each visible object that shows a text or takes touches, and for those around them.
std::string Describe();

} // namespace ScreenQuery
