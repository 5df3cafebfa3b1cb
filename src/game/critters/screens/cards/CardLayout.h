#pragma once

#include "velmora/base/Enum.h"

#include <cstdint>

namespace critters {

// The optional parts of a critter card, as flags, and the combinations that screens use.
ENUM_OF(std::int32_t, CardLayout, None, Stars = 4, Level = 8, Pips = 32, NewBadge = 64, Gender = 256, Role = 512,
	Dismiss = 2048, Sell = 4096, Selected = 8192, Locked = 16384, Battle = 32768, Upgrade = 65536, Healing = 131072,
	Evolution = 262144,

	Basic = Stars | Level, BasicWithGender = Stars | Level | Gender, Breeding = Stars | Level | Gender,
	PartyRooster = Stars | Level | NewBadge | Gender, PartySlots = Stars | Level | Gender);
ENUM_FLAGS(CardLayout);

constexpr CardLayout WithFlag(CardLayout layout, CardLayout flag, bool isSet) {
	return isSet ? layout | flag : layout & ~flag;
}

} // namespace critters
