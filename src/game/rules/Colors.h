#pragma once

#include "velmora/engine/math/Color.h"

namespace critters {

// Colours that several screens share.
namespace Colors {
inline constexpr Color EnemyFrameColor{0.9411765f, 0.2509804f, 0.2509804f};
inline constexpr Color DefaultFrameColor{0.921f, 0.8078431f, 0.7176471f};
inline constexpr Color DefaultInnerFrameColor{0.705f, 0.607f, 0.5450981f};
} // namespace Colors

} // namespace critters
