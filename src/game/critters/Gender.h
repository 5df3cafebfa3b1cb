#pragma once

#include "base/Enum.h"
#include "game/icons/AtlasSprite.h"

#include <optional>

namespace critters {

ENUM_OF(std::uint8_t, Gender, Undefined, Male, Female);

std::optional<AtlasSprite> GetSprite(Gender gender);

} // namespace critters
