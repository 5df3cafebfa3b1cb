#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

namespace velmora {

constexpr Color Ink = Color::Of(0x2E2250);

// The shading mode, applied to a sprite's colours before its tint. It is a vertex attribute, so it does not break a
// batch.
ENUM_OF(std::uint8_t, Look, Normal,
	Greyscale,  // locked, knocked out
	Silhouette, // the shape alone, filled with the tint
	Glow,       // additive blending
	Inked);     // white parts take the tint, black ones the ink of all outlines

} // namespace velmora
