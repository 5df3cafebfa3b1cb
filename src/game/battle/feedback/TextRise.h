#pragma once

#include "engine/math/Geometry.h"

// Limits how far a floating text may rise, so that it does not disappear behind the interface at the top of the screen.
float ClampTextRise(const Vector3& start, float wantedRise);
