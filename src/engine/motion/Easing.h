#pragma once

#include "base/Enum.h"
#include "engine/motion/Curve.h"

// How a motion spreads over its time. Where none is named, it is OutQuad.
ENUM_OF(std::uint8_t, Easing, OutQuad, Linear, InSine, OutSine, InOutSine, InQuad, InOutQuad, InCubic, OutCubic,
	InOutCubic, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce);

// The share of the way at a share of the time. The overshoot counts for the Back easings only.
double Ease(Easing easing, double time, double overshoot = 1.70158);
