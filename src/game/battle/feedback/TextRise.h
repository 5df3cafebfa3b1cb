#pragma once

#include "velmora/engine/math/Geometry.h"

namespace critters {

// Limits how far a floating text may rise, so that it does not disappear behind the interface at the top of the screen.
float ClampTextRise(const Vector3& start, float wantedRise);

} // namespace critters
