#pragma once

#include "engine/math/Geometry.h"

// How far a floating text that starts at this point of the world may rise: as far as it wants to, unless that would
// take it behind the plates and bars at the top of the screen. The world is drawn below the interface.
float ClampTextRise(const Vector3& start, float wantedRise);
