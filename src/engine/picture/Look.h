#pragma once

#include "base/Enum.h"
#include "engine/math/Color.h"

constexpr Color Ink = Color::Of(0x2E2250);

// How a picture's own colours are treated before its tint. Views keep the look of their template in such a value and
// put it back later.
ENUM_OF(std::uint8_t, Look, Normal,
	Greyscale,   // locked, knocked out
	Silhouette,  // the shape alone, filled with the tint
	Glow,        // added to what lies behind
	Inked);      // white parts take the tint, black ones the ink of all outlines
