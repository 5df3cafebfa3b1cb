#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"

#include <optional>

namespace critters {

// Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, Gender, Undefined, Male, Female);

std::optional<AtlasSprite> GetSprite(Gender gender);

} // namespace critters
