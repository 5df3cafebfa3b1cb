#pragma once

#include "base/Enum.h"

// The named colours of a button. Action moves the player forward, Neutral stands beside it, Sell refuses or destroys.
ENUM_OF(std::uint8_t, UIButtonStyle, Undefined, LowContrastAction, Action, Neutral, Gems, Coins, Highlight, Sell,
	Disabled, Affirmative, Blue, Green);
