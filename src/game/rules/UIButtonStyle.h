#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// The colour styles of buttons. Action is for the main choice, Neutral for others, Sell for declining or destroying.
ENUM_OF(std::uint8_t, UIButtonStyle, Undefined, LowContrastAction, Action, Neutral, Gems, Coins, Highlight, Sell,
	Disabled, Affirmative, Blue, Green);

} // namespace critters
