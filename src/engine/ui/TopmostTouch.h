#pragma once

#include "engine/math/Geometry.h"

class Object;

// The element that a touch at this place of the screen meets, or null: what is drawn last and takes touches there.
// Masks cut, and groups may let touches through.
Object* TopmostTouch(Vector2 screenPoint);

// Whether all groups around an object let it be used.
bool GroupsAllowUse(const Object& object);
