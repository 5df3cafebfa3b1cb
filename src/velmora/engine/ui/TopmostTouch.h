#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

class Object;

// The hit test: the topmost object that takes touches at this screen point, or null. It respects masks, and groups that
// let touches through.
Object* TopmostTouch(Vector2 screenPoint);

// Whether all groups above an object are interactable.
bool GroupsAllowUse(const Object& object);

} // namespace velmora
