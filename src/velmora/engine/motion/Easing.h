#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/motion/Curve.h"

namespace velmora {

// The easing functions of tweens. The default is OutQuad.
ENUM_OF(std::uint8_t, Easing, OutQuad, Linear, InSine, OutSine, InOutSine, InQuad, InOutQuad, InCubic, OutCubic,
	InOutCubic, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce);

// Maps normalized time to progress. The overshoot applies to the Back easings only.
double Ease(Easing easing, double time, double overshoot = 1.70158);

} // namespace velmora
