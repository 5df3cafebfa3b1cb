/*
 * Declares the roles as bit flags, so that one value can hold several, such as Tank | Support = 9.
 */
#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"

#include <optional>

namespace critters {

ENUM_OF(std::uint8_t, CharacterRole, None, Tank = 1, Fighter = 2, Mage = 4, Support = 8, Any = 255);
ENUM_FLAGS(CharacterRole);

std::optional<AtlasSprite> GetSprite(CharacterRole role);
std::string GetName(CharacterRole role);

} // namespace critters
